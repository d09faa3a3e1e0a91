/*
 * Shows the milestones ahead and pays the ones reached. Before each choice corMilestones takes the
 * reached ones from the stats, lets corPayMilestones fly the money, then refreshes the tiles and
 * opens the page for a special one. Whether the strip is shown is held in its scale, which
 * IsMilestoneUIEnabled reads back. Payment does not depend on that, only the tile work does.
 */
namespace DuridaRuvir;

// The milestones ahead, and what the ones reached pay.
public abstract partial class GMHUDPenaltyStrSavBase
{
    private const int ScoreToShowFrom = 3;
    /// <summary>
    /// Working list shared by the methods here. It holds reached milestones while they are paid and
    /// pending ones while tiles are filled, and is cleared afterwards.
    /// </summary>
    private readonly List<Milestone> lstMilestones = [];
    /// <summary>
    /// Two levels above the first tile, so a change of nesting in LayOutRun changes what gets
    /// scaled. It needs a tile, which is why Count is tested before it.
    /// </summary>
    private Node Strip => milestoneItems[0].Node.Ancestor(2)!;

    public bool IsMilestoneUIEnabled() =>
        pnlMilestones.ActiveAndEnabled && milestoneItems.Count > 0 && Strip.LocalScale.LengthSquared() >= 1e-10f;

    /// <summary>
    /// A size setting that can't be parsed counts as 1. A size of 0 hides the strip just as false
    /// does.
    /// </summary>
    public void ShowMilestones(bool bShow) =>
        Strip.LocalScale = bShow ? Vector3.One * (Util.TryParseFloat(UserSettings.MilestonesSize, out float size) ? size : 1)
            : Vector3.Zero;

    public void UpdateMilestonesHUDVisibility()
    {
        // The comparison is strict, so the strip first shows at a score of 4. Without stats it is
        // false and the strip is hidden.
        if (milestoneItems.Count > 0) ShowMilestones(Stats?.GetCurrStat1() > ScoreToShowFrom);
    }

    public void UpdateMilestonesHUD()
    {
        if (!IsMilestoneUIEnabled() || Stats is not { } s) return;
        s.GetPendingMilestones(lstMilestones);
        for (int i = 0; i < Math.Min(lstMilestones.Count, milestoneItems.Count); i++) milestoneItems[i].PopulateUI(lstMilestones[i]);
        lstMilestones.Clear();
    }

    /// <summary>
    /// Counts paying milestones, not their amounts: one of 50 coins and one of 2 diamonds give 2.
    /// </summary>
    private static int GetTotalCollectables(List<Milestone> milestones)
    {
        int n = 0;
        foreach (var m in milestones)
            if (m.type is eMilestoneType.Coins or eMilestoneType.Diamionds) n++;
        return n;
    }

    /// <summary>All of them at once. The player has the money before it flies. A press ends the show, and so does another page.</summary>
    private async Routine corPayMilestones(GMHSStatsBase s, Milestone? special, bool strip)
    {
        // The loop below runs over a copy, so it stays valid if a payment that starts changes the
        // shared list.
        var paying = new List<Routine>();
        foreach (var m in lstMilestones.ToArray())
            if (m.type is eMilestoneType.Coins or eMilestoneType.Diamionds)
                paying.Add(
                    Run(RewardPayment.corPay(m.type == eMilestoneType.Coins ? eCurrency.SC1 : eCurrency.HC, m.amount, "MilestoneReward",
                        strip ? milestoneItems.Find(i => i.milestone == m) : null, () => s.OnMilestonePaid(m, special: m == special))));
        while (paying.Exists(static p => p.IsRunning))
        {
            if (Input.Released(Key.MouseLeft) || TapKeys.Pressed() || IsCovered)
            {
                paying.ForEach(static p => p.Stop());
                CurrencyBar.Inst?.Hurry();
                CurrencyBar.Inst?.ShowBalances();
                return;
            }
            await Wait.NextFrame;
        }
    }

    private async Routine corMilestones()
    {
        if (Stats is not { } s) return;
        // A player who hides the strip is paid all the same.
        bool strip = IsMilestoneUIEnabled();
        if (strip) await corIn(twMilestones);
        // Whoever has just opened the pause or a box sees it afterwards.
        while (s.HasReachedMilestone && IsCovered) await Wait.NextFrame;
        // A special milestone is handed back apart from the list; it is added below so that it is
        // paid with the others.
        s.ProcessMilestoneReward(lstMilestones, out var special);
        if (special is not null)
        {
            lstMilestones.Add(special);
            // Fewer runs come first, and at equal runs the larger amount: 10 runs for 5, 10 for 20
            // and 5 for 1 become 5 for 1, 10 for 20, 10 for 5.
            lstMilestones.Sort(static (a, b) => a.runs != b.runs ? a.runs.CompareTo(b.runs) : b.amount.CompareTo(a.amount));
            // Loading starts before the payments, well ahead of the page being shown at the end.
            MilestoneReachedScreen.LoadAsync();
        }
        // A special milestone is in the list by now, so an empty list also means there is no page
        // to open.
        if (lstMilestones.Count == 0) return;
        bool pays = GetTotalCollectables(lstMilestones) > 0;
        if (pays)
        {
            // Both groups go aside for the payment; corBeforeChoice brings back whichever is not
            // at full alpha afterwards.
            Aside(twInfo);
            Aside(Globals.twHUDMain);
            if (CurrencyBar.Inst is { } bar) _ = bar.Run(bar.corShow(-1, -1, -1));
            await corPayMilestones(s, special, strip);
        }

        s.GetPendingMilestones(lstMilestones);
        // Keeps the last refresh started, which is the one waited for below. With the strip hidden
        // none starts.
        var refresh = default(Routine);
        for (int k = 0; strip && k < lstMilestones.Count && k < milestoneItems.Count; k++)
            refresh = Run(milestoneItems[k].corRefreshMilestone(lstMilestones[k]));
        lstMilestones.Clear();
        while (refresh.IsRunning) await Wait.NextFrame;
        if (pays)
        {
            // Not for the moment until a page covers it.
            if (special is null) UtilExt.TWResetAndPlay(twInfo, true);
            Spot.Corner.Clear();
        }
        if (special is not null)
        {
            // Its big words stand there.
            while (!Spot.Corner.IsFree || IsCovered) await Wait.NextFrame;
            MilestoneReachedScreen.LoadAndShow(GameScreen.instance, onPreShow: static () => GameScreen.instance?.Node.SetActive(false));
        }
        await Wait.NextFrame;
    }
}
