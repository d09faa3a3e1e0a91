/*
 * Gives access to one shared controller; Create returns it, or null.
 */
namespace DuridaRuvir;

public abstract class GMContPenaltyShootoutRelax : GameModeControllerBase
{
    public static GMContPenaltyShootoutRelax? instance;
    public static GMContPenaltyShootoutRelax? Create(Node uiRoot) => instance;
}
