namespace DuridaRuvir;

/// <summary>What was won away from the pitch. It flies to the balances from where it is shown, and then it is the player's.</summary>
public static class PayOut
{
    /// <param name="Currency">Where it goes.</param>
    /// <param name="Amount">What the account takes.</param>
    /// <param name="From">The icon that it flies from.</param>
    /// <param name="Count">Counts down while it goes.</param>
    /// <param name="Lost">What has no room, and is seen to fall away.</param>
    public readonly record struct Piece(eCurrency Currency, int Amount, Node From, Label? Count = null, int Lost = 0);

    /// <summary>
    /// All pieces at once; a press ends the show. The balances count up from what is shown, so <paramref name="credit"/> comes after them,
    /// in one frame: killed before it everything still waits, killed after it everything is paid.
    /// </summary>
    public static async Routine corPay(Action credit, params Piece[] pieces)
    {
        UtilExt.SetFullFPS();
        if (CurrencyBar.Inst is { } bar)
        {
            await bar.corShow(-1, -1, -1);
            var flying = Array.ConvertAll(pieces, p => bar.Run(bar.corPay(p.Currency, p.Amount, p.Lost, p.Count, p.From.Position)));
            while (Array.Exists(flying, static f => f.IsRunning) && !Pressed) await Wait.NextFrame;
            foreach (var f in flying) f.Stop();
            foreach (var p in pieces) p.Count.OrNull()?.Text = Words.LocNum(0);
            bar.Hurry();
        }
        credit();
        CurrencyBar.Inst?.ShowBalances();
        if (CurrencyBar.Inst is { } shown) await shown.corHide();
        UtilExt.SetMediumFPS();
    }

    public static bool Pressed => Input.Released(Key.MouseLeft) || TapKeys.Pressed();
}
