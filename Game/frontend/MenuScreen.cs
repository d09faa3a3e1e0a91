namespace DuridaRuvir;

public sealed partial class MenuScreen : BaseScreen
{
    public static void s_Show(BaseScreen? scrBack) { }
}
