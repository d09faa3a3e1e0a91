namespace DuridaRuvir;

/// <summary>The table of modes. Whoever wants to know something of a mode asks its row.</summary>
public static class Modes
{
    public static readonly Mode[] All =
    [
        new(GameMode.VuvodidOzavudUrovo, "Strike", Side.Strikes, Pace.Turbo, Family.PenStrSav) { Statistics = static m => new GMStatsPenaltyStrike(m) },
        new(GameMode.PenaltyStrikeRelax, "Strike", Side.Strikes, Pace.Relax, Family.PenStrSav) { Statistics = static m => new GMStatsPenaltyStrike(m) },
        new(GameMode.PenaltySaveTurbo, "Save", Side.Keeps, Pace.Turbo, Family.PenStrSav) { Statistics = static m => new GMStatsPenaltySave(m) },
        new(GameMode.PenaltySaveRelax, "Save", Side.Keeps, Pace.Relax, Family.PenStrSav) { Statistics = static m => new GMStatsPenaltySave(m) },
        new(GameMode.PenaltyShootoutTurbo, "Shoot-out", Side.Both, Pace.Turbo, Family.PenShootout) { Statistics = static m => new GMStatsPenaltyShootout(m) },
        new(GameMode.PenaltyShootoutRelax, "Shoot-out", Side.Both, Pace.Relax, Family.PenShootout) { Statistics = static m => new GMStatsPenaltyShootout(m) },
    ];

    /// <summary>The row of a mode; null for none. The newcomer's first run has no row of its own: it is one of the first mode.</summary>
    public static Mode? Of(GameMode gm) => gm == GameMode.HighScore ? All[0] : Array.Find(All, m => m.Id == gm);

    public static Mode? Current => Of(Globals.gameMode);
}
