namespace DuridaRuvir;

/// <summary>The table of modes. Whoever wants to know something of a mode asks its row.</summary>
public static class Modes
{
    public static readonly Mode[] All =
    [
        new(GameMode.VuvodidOzavudUrovo, "Strike", Side.Strikes, Pace.Turbo, Family.PenStrSav)
        {
            Statistics = static m => new GMStatsPenaltyStrike(m), Hud = GMHUDPenaltyStrike.Layout,
            Menu = GMMenu.Layout<GMMenu>, Lesson = 2,
        },
        new(GameMode.PenaltyStrikeRelax, "Strike", Side.Strikes, Pace.Relax, Family.PenStrSav)
        {
            Statistics = static m => new GMStatsPenaltyStrike(m), Hud = GMHUDPenaltyStrike.Layout,
            Menu = GMMenu.Layout<GMMenu>,
        },
        new(GameMode.PenaltySaveTurbo, "Save", Side.Keeps, Pace.Turbo, Family.PenStrSav)
        {
            Statistics = static m => new GMStatsPenaltySave(m), Hud = GMHUDPenaltySave.Layout,
            Menu = GMMenu.Layout<GMMenu>, Backdrop = "keep", Lesson = 3,
        },
        new(GameMode.PenaltySaveRelax, "Save", Side.Keeps, Pace.Relax, Family.PenStrSav)
        {
            Statistics = static m => new GMStatsPenaltySave(m), Hud = GMHUDPenaltySave.Layout,
            Menu = GMMenu.Layout<GMMenu>, Backdrop = "save",
        },
        new(GameMode.PenaltyShootoutTurbo, "Shoot-out", Side.Both, Pace.Turbo, Family.PenShootout)
        {
            Statistics = static m => new GMStatsPenaltyShootout(m), Hud = GMHUDPenaltyShootout.Layout,
            Menu = GMMenu.Layout<GMMenuShootout>, Lesson = 1,
        },
        new(GameMode.PenaltyShootoutRelax, "Shoot-out", Side.Both, Pace.Relax, Family.PenShootout)
        {
            Statistics = static m => new GMStatsPenaltyShootout(m), Hud = GMHUDPenaltyShootout.Layout,
            Menu = GMMenu.Layout<GMMenuShootout>,
        },
    ];

    /// <summary>Those that can be played, in the order of the menus.</summary>
    public static readonly Mode[] Playable = [.. All.Where(static m => m.Hud is not null)];

    /// <summary>
    /// The row of a mode; null for none. The newcomer's first run has no row of its own: it is one of the first mode. Asked in every frame
    /// of a menu, so it allocates nothing.
    /// </summary>
    public static Mode? Of(GameMode gm)
    {
        if (gm == GameMode.HighScore) return All[0];
        foreach (var m in All)
            if (m.Id == gm) return m;
        return null;
    }

    public static Mode? Current => Of(Globals.gameMode);
    /// <summary>The mode that scores and achievements of the coming kick belong to.</summary>
    public static GameMode Playing => Current?.Id ?? GameMode.None;

    // ---- what is found by name: a menu and a template for each row

    private const string Menu = "Menu", Controller = "Prefabs/GameModes/GMCont_";

    private static IEnumerable<string> Names => All.Select(static m => m.Name);

    public static string SceneOf(GameMode gm) => Menu + gm;
    public static string TemplateOf(GameMode gm) => Controller + gm;

    [Scene(Menu, Each = nameof(Names))]
    private static void LayOutMenu(Scene scene)
    {
        var mode = Array.Find(All, m => SceneOf(m.Id) == scene.Name)!;
        mode.Menu(scene, mode);
    }

    [Template(Controller, Each = nameof(Names))]
    private static Node? LayOutController(string path)
    {
        var mode = Array.Find(All, m => TemplateOf(m.Id) == path)!;
        return mode.Hud?.Invoke(mode);
    }
}
