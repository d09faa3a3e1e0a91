namespace DuridaRuvir;

public sealed partial class MenuPenaltySaveTurboScreen : BaseScreen;
