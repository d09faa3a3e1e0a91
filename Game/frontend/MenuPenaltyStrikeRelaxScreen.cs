namespace DuridaRuvir;

public sealed partial class MenuPenaltyStrikeRelaxScreen : BaseScreen;
