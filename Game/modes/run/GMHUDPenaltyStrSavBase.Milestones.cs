namespace DuridaRuvir;

// The milestones ahead, and what the ones reached pay.
public abstract partial class GMHUDPenaltyStrSavBase
{
    public float milestoneItemsRefreshDelay = 0.1f, milestoneRefreshPostDelay = 0.5f;
    private const int ScoreToShowFrom = 3;
    private TweenPosition twRoomForBalances = null!;
    private bool stepsDown;
    private readonly List<Milestone> lstMilestones = [];
    private Node Strip => milestoneItems[0].Node.Ancestor(2)!;

    public bool IsMilestoneUIEnabled() => pnlMilestones.ActiveAndEnabled && milestoneItems.Count > 0 && Strip.LocalScale.LengthSquared() >= 1e-10f;

    public void ShowMilestones(bool bShow) =>
        Strip.LocalScale = bShow ? Vector3.One * (Util.TryParseFloat(UserSettings.MilestonesSize, out float size) ? size : 1) : Vector3.Zero;

    public void UpdateMilestonesHUDVisibility()
    {
        if (milestoneItems.Count > 0) ShowMilestones(Stats?.GetCurrStat1() > ScoreToShowFrom);
    }

    public void UpdateMilestonesHUD()
    {
        if (!IsMilestoneUIEnabled() || Stats is not { } s) return;
        s.GetPendingMilestones(lstMilestones);
        for (int i = 0; i < Math.Min(lstMilestones.Count, milestoneItems.Count); i++) milestoneItems[i].PopulateUI(lstMilestones[i]);
        lstMilestones.Clear();
    }

    /// <summary>Whatever pays out, the balances come down where the tiles stand.</summary>
    protected override void LateUpdate()
    {
        bool room = CurrencyBar.Inst?.IsShowing() == true;
        if (room == stepsDown) return;
        stepsDown = room;
        twRoomForBalances.Play(room);
    }

    private static int GetTotalCollectables(List<Milestone> milestones)
    {
        int n = 0;
        foreach (var m in milestones)
            if (m.type is eMilestoneType.Coins or eMilestoneType.Diamionds) n++;
        return n;
    }

    private async Routine corMilestones()
    {
        if (!IsMilestoneUIEnabled() || Stats is not { } s) return;
        await corIn(twMilestones);
        s.ProcessMilestoneReward(lstMilestones, out var special);
        if (special is not null)
        {
            lstMilestones.Add(special);
            lstMilestones.Sort(static (a, b) => a.runs != b.runs ? a.runs.CompareTo(b.runs) : b.amount.CompareTo(a.amount));
            MilestoneReachedScreen.LoadAsync();
        }
        if (lstMilestones.Count == 0) return;
        bool pays = GetTotalCollectables(lstMilestones) > 0;
        if (pays)
        {
            Aside(twInfo);
            Aside(Globals.twHUDMain);
            if (CurrencyBar.inst.OrNull() is { } bar) await bar.corShow(-1, -1, -1);
        }
        foreach (var m in lstMilestones.ToArray())
            if (m.type is eMilestoneType.Coins or eMilestoneType.Diamionds)
                await RewardPayment.corPay(m.type == eMilestoneType.Coins ? eCurrency.SC1 : eCurrency.HC, m.amount, "MilestoneReward", milestoneItems.Find(i => i.milestone == m),
                    () => s.OnMilestonePaid(m, special: m == special));

        s.GetPendingMilestones(lstMilestones);
        for (int k = 0; k < lstMilestones.Count && k < milestoneItems.Count; k++)
        {
            _ = Run(milestoneItems[k].corRefreshMilestone(lstMilestones[k]));
            await Wait.RealSeconds(milestoneItemsRefreshDelay);
        }
        lstMilestones.Clear();
        await Wait.RealSeconds(milestoneRefreshPostDelay);
        if (pays)
        {
            UtilExt.TWResetAndPlay(twInfo, true);
            if (CurrencyBar.inst.OrNull() is { } bar) await bar.corHide();
        }
        if (special is not null) MilestoneReachedScreen.LoadAndShow(GameScreen.instance, onPreShow: static () => GameScreen.instance?.Node.SetActive(false));
        await Wait.NextFrame;
    }
}
