/*
 * Hands back inst from Create as it stands, null included.
 */
namespace DuridaRuvir;

public abstract class GMContPenaltyShootoutTurbo : GameModeControllerBase
{
    public static GMContPenaltyShootoutTurbo? inst;
    public static GMContPenaltyShootoutTurbo? Create(Node uiRoot) => inst;
}
