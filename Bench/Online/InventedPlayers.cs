/*
 * Fills the lists of a LocalOnline with players who go through its sign-in and its score requests.
 * Invent makes them first, then lets them Play twice in parallel: with the clock a week back for
 * the weekly list, then at the present time for all three lists. They share one clock, so the
 * first pass must end before it is moved.
 */
namespace DuridaRuvir;

/// <summary>Players with names, countries and scores, sent in as a game does it: full lists in a few seconds.</summary>
internal static class InventedPlayers
{
    private const int FirstShootout = 5;

    private static readonly string[] Names =
        ("Aino Amir Ana Anton Bilal Carla Chen Dario Elif Emma Enzo Farah Finn Goran Hana Hugo Ines Ivan Jamal Jana Joao Kenji Kofi Lara "
            + "Leo Lina Luca Maja Marek Mia Milan Nadia Nils Noor Olga Omar Pablo Petra Rania Rosa Samir Sofia Tariq Theo Uma Vera Yuki "
            + "Zoe").Split(' ');

    // Where more of them live.
    private static readonly string[] Countries = "BR DE FR ES IT GB AR NG JP IN PT NL HR MA US".Split(' ');

    /// <param name="clock">Is set back by a week first, so that there is a last one.</param>
    public static async Task Invent(LocalOnline online, int players, ShiftedClock clock)
    {
        // The fixed seed and a Random for each player give the same draws every time, however the
        // parallel tasks interleave. The 48 names go round: player 0 is "Aino 1", player 48 "Aino
        // 2".
        var dice = new Random(1);
        var all = Enumerable.Range(0, players)
            .Select(i => (Name: $"{Names[i % Names.Length]} {i / Names.Length + 1}", Dice: new Random(dice.Next()),
            Game: new Installation(online.Server.Address, online.Names.Address))).ToArray();
        clock.Shift = TimeSpan.FromDays(-7);
        await Parallel.ForEachAsync(all, (p, _) => Play(p.Game, p.Name, p.Dice, ["current"]));
        clock.Shift = TimeSpan.Zero;
        await Parallel.ForEachAsync(all, (p, _) => Play(p.Game, p.Name, p.Dice, ["current", "all", "country"]));
    }

    private static async ValueTask Play(Installation game, string name, Random dice, string[] lists)
    {
        if (await game.SignIn(name) != "Google") throw new InvalidOperationException(name + " cannot sign in");
        // The product of two draws leans to the front of the list: 0.5 * 0.5 * 15 = 3.75 gives
        // index 3, ES. It stays below 1, so the index is in range.
        var country = Countries[(int)(dice.NextDouble() * dice.NextDouble() * Countries.Length)];
        for (int mode = 1; mode <= 6; mode++)
        {
            if (dice.Next(3) == 0) continue;
            // The head start is part of the score: a draw of 0.5 gives 2 + 17 = 19 without it and
            // 44 with it. 1 - NextDouble() is never 0, so the logarithm stays finite.
            int headStart = mode < FirstShootout && dice.Next(8) == 0 ? 25 : 0;
            // Many end soon, and a few go on and on.
            int score = headStart + 2 + (int)(-25 * Math.Log(1 - dice.NextDouble()));
            foreach (var list in lists)
                if (list != "current" || mode < FirstShootout)
                    await game.Ask("PUT", $"/boards/{mode}/{list}", new
                    {
                        TpSc = score,
                        headStart,
                        trans = Util.ToString(score),
                        Cn = country,
                        xpL = dice.Next(1, 30),
                        spLBat = 1,
                        spLBow = 1,
                        spLFld = 1,
                        appVer = "1.0.0",
                        goldM = dice.Next(20) / 19,
                        silverM = dice.Next(15) / 14,
                        bronzeM = dice.Next(10) / 9,
                        platf = 7,
                    });
        }
    }
}
