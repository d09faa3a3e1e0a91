/*
 * Hands back inst from Create as it stands, null included.
 */
namespace DuridaRuvir;

public abstract class GMContPenaltyShootoutRelax : GameModeControllerBase
{
    public static GMContPenaltyShootoutRelax? inst;
    public static GMContPenaltyShootoutRelax? Create(Node uiRoot) => inst;
}
