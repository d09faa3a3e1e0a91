/*
 * Answers as if the tutorials were over: none is active, any key counts as completed, and the two
 * event hooks do nothing.
 */
namespace DuridaRuvir;

/// <summary>Guides the first games.</summary>
public sealed partial class TutorialService
{
    public static bool IsTutorialActive(string key) => false;
    public static bool IsTutorialActiveAndStarted() => false;
    public static bool IsTutorialActiveAndConditionsMet(string key) => false;
    public static bool IsTutorialCompleted(string key) => true;
    public static void OnNewDeliveryStart() { }
    public static void OnActionPhaseReached() { }
}
