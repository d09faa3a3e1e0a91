/*
 * Create builds nothing; it returns the shared instance, possibly null.
 */
namespace DuridaRuvir;

public abstract class GMContPenaltySaveTurbo : GameModeControllerBase
{
    public static GMContPenaltySaveTurbo? instance;
    public static GMContPenaltySaveTurbo? Create(Node uiRoot) => instance;
}
