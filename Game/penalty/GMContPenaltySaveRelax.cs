/*
 * Create hands back the shared instance, which is null until assigned.
 */
namespace DuridaRuvir;

public abstract class GMContPenaltySaveRelax : GameModeControllerBase
{
    public static GMContPenaltySaveRelax? instance;
    public static GMContPenaltySaveRelax? Create(Node uiRoot) => instance;
}
