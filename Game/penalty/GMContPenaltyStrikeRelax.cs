/*
 * Create only passes on the shared instance, null included.
 */
namespace DuridaRuvir;

public abstract class GMContPenaltyStrikeRelax : GameModeControllerBase
{
    public static GMContPenaltyStrikeRelax? instance;
    public static GMContPenaltyStrikeRelax? Create(Node uiRoot) => instance;
}
