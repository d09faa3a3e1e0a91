namespace DuridaRuvir;

/// <summary>
/// For whoever belongs to the match, or is shown over one only: what stands there for certain. Whoever may run without a match asks
/// <see cref="Globals"/>, where each of them may be missing.
/// </summary>
public static partial class InPlay
{
    public static Match Match => Globals.match ?? throw Missing("match");
    public static Ball Ball => Globals.ball ?? throw Missing("ball");
    public static HUD Hud => Globals.hud ?? throw Missing("display");
    public static UICamera HudUICam => Globals.hudUICam ?? throw Missing("display");
    public static GameModeControllerBase Controller => Globals.currGMController ?? throw Missing("mode");

    private static InvalidOperationException Missing(string what) => new($"Nothing is played: there is no {what}");
}
