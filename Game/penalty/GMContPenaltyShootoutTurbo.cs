/*
 * Keeps one shared controller, which Create returns even while it is null.
 */
namespace DuridaRuvir;

public abstract class GMContPenaltyShootoutTurbo : GameModeControllerBase
{
    public static GMContPenaltyShootoutTurbo? instance;
    public static GMContPenaltyShootoutTurbo? Create(Node uiRoot) => instance;
}
