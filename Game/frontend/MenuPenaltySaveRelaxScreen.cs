namespace DuridaRuvir;

public sealed partial class MenuPenaltySaveRelaxScreen : BaseScreen;
