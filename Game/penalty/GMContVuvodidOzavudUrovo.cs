/*
 * Create returns whatever the static instance holds, which may be null.
 */
namespace DuridaRuvir;

public abstract class GMContVuvodidOzavudUrovo : GameModeControllerBase
{
    public static GMContVuvodidOzavudUrovo? instance;
    public static GMContVuvodidOzavudUrovo? Create(Node uiRoot) => instance;
}
