namespace DuridaRuvir;

public sealed partial class MenuVuvodidOzavudUrovoScreen : BaseScreen;
