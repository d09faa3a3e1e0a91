/*
 * Reaches screens by their class instead of a reference; the lookup can answer null, so callers
 * such as Menu.s_Show test it.
 */
namespace DuridaRuvir;

public partial class BaseScreen
{
    public static T? Instance<T>() where T : BaseScreen => null;
    public static void Open<T>(BaseScreen? scrBack, BaseScreen? scrClose = null, Action? onPreShow = null) where T : BaseScreen { }
    public static void Preload<T>(List<LoadOperation>? lstProgressOps = null) where T : BaseScreen { }
}
