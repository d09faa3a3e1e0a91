/*
 * Takes the common offer layout as it is, with its own words and sizes.
 */
namespace DuridaRuvir;

public sealed partial class InningsPowerupLimitScreen
{
    [Scene("InningsPowerupLimitScreen")]
    private static void Layout(Scene scene) =>
        LayOut<InningsPowerupLimitScreen>(scene, "More power-ups", 72, "puLimitBody", countTop: 592);
}
