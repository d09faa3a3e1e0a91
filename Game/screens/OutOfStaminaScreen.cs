/*
 * Keeps one shared text that only this class can set.
 */
namespace DuridaRuvir;

public sealed partial class OutOfStaminaScreen : BaseScreen
{
    public static string stackTraceLoadAndShow { get; private set; } = "";
}
