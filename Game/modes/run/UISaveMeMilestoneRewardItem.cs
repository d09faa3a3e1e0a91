/*
 * Fills a tile with one milestone at a time and plays out what happens when that milestone is
 * reached. Build wires the node tree and has to come first, since the other methods use its fields
 * unchecked. PopulateUI then stores the milestone, and the collecting and wasting routines read it
 * back to choose between coins and diamonds. corRefreshMilestone swaps in the next milestone
 * between a fade out and a fade in.
 */
namespace DuridaRuvir;

/// <summary>A milestone ahead: the score to reach and what waits there, a reward or a rival's score.</summary>
public sealed class UISaveMeMilestoneRewardItem : Component, IRewardPiece
{
    public Milestone? milestone { get; private set; }

    private Sprite sprGoal = null!, sprReward = null!;
    private Label lblRuns = null!, lblAmount = null!;
    private Picture texFBPic = null!;
    private Node goWeek = null!;
    private TweenAlpha tw = null!;

    public static UISaveMeMilestoneRewardItem Build(Node at)
    {
        var n = at.Milestone("", "coin", "");
        n.Add<Panel>();
        var pays = n.Find("Pays")!;
        return n.Add<UISaveMeMilestoneRewardItem>(i =>
        {
            i.tw = n.Add(new TweenAlpha { From = 0, To = 1, Duration = 0.12f });
            i.sprGoal = n.Find("Goals")!.GetBelow<Sprite>()!;
            i.lblRuns = n.Find("Goals/Count")!.Need<Label>();
            i.sprReward = pays.Find("Icon")!.Need<Sprite>();
            i.lblAmount = pays.Find("Amount")!.Need<Label>();
            i.texFBPic = pays.Photo(32, 32, radius: 6);
            i.goWeek = pays.Icon("calendar", 18).Node;
        });
    }

    /// <summary>
    /// False for friend and podium milestones and while milestone is null, so code behind this
    /// check may use milestone! without a further test.
    /// </summary>
    private bool Pays => milestone is { type: eMilestoneType.Coins or eMilestoneType.Diamionds };

    public void PopulateUI(Milestone m)
    {
        milestone = m;
        bool friend = m.type is eMilestoneType.Friend or eMilestoneType.FriendWeekly;
        sprGoal.Name = Globals.IsPlayerStriking() ? "icon/ball" : "icon/glove";
        lblRuns.Text = LocNum(m.runs);
        sprReward.Name = m.type switch
        {
            eMilestoneType.Coins => "icon/coin",
            eMilestoneType.Diamionds => "icon/diamond",
            eMilestoneType.TopWeekly => "icon/podium",
            _ => "icon/friends"
        };
        lblAmount.Text = friend ? "" : LocNum(m.amount);
        lblAmount.Node.SetActive(!friend);
        goWeek.SetActive(m.type == eMilestoneType.FriendWeekly);
        // Takes away the picture of the milestone before, so the plain icon stands there until a
        // new picture arrives, or for good if none does.
        ShowFriend(null);
        if (friend) AskForPicture(m);
    }

    private void AskForPicture(Milestone m)
    {
        // Needs at least three parts between commas and passes the third to GetPic. The answer can
        // come late, so it is dropped if the tile is gone or shows another milestone by then.
        if (m.friendData?.Split(',') is { Length: > 2 } line)
            FacebookService.Get()?.GetPic(line[2], picture => { if (this.Exists() && milestone == m) ShowFriend(picture); });
    }

    private void ShowFriend(Texture? picture)
    {
        texFBPic.Texture = picture;
        // Picture and icon share one place: exactly one of the two nodes is active after this.
        texFBPic.Node.SetActive(picture.Exists());
        sprReward.Node.SetActive(!picture.Exists());
    }

    // ---- the milestone is reached

    /// <summary>The tile is seen to be reached, then bursts; diamonds a little behind the coins.</summary>
    private const float ReachedSecs = 0.2f, DiamondsBehind = 0.12f;

    public async Routine corCollectRew(int n, int outOfN, int cap)
    {
        // Coins wait 0.2 seconds, diamonds 0.2 + 0.12 = 0.32. The same delay drives the bump and
        // the flight, which keeps them together.
        float reached = ReachedSecs + (milestone?.type == eMilestoneType.Diamionds ? DiamondsBehind : 0);
        // Stands before the check, so a friend or podium tile is bumped too although nothing flies
        // from it.
        Node.Bump(1.25f, reached);
        if (!Pays || CurrencyBar.Inst is not { } bar || Globals.currGMController?.GetHUD() is not { } hud) return;
        var from = sprReward.Node.Position;
        await (milestone!.type == eMilestoneType.Coins
            ? bar.corFlyAndCollectCoins(n, outOfN, cap, lblAmount, from, hud.flyConfigSC1, reached)
            : bar.corFlyAndCollectDiamonds(n, outOfN, cap, lblAmount, from, hud.flyConfigHC, delay: reached));
    }

    public async Routine corWasteRew(int n)
    {
        if (!Pays || CurrencyBar.Inst is not { } bar || Globals.currGMController?.GetHUD() is not { } hud) return;
        var from = sprReward.Node.Position;
        if (milestone!.type == eMilestoneType.Coins) await bar.corWasteCoins(n, lblAmount, from, hud.curWasteImpulse, hud.curWasteForce);
        else await bar.corWasteDiamonds(n, lblAmount, from, hud.curWasteImpulse, hud.curWasteForce);
    }

    /// <summary>The tile goes out and comes back with the next milestone.</summary>
    public async Routine corRefreshMilestone(Milestone m)
    {
        UtilExt.TWResetAndPlay(tw, false);
        // The content may change only once the tile has faded out, or the player would see it
        // jump. The fade in below is not awaited, so the routine ends while the tile is still
        // coming back.
        await Wait.For(tw);
        PopulateUI(m);
        UtilExt.TWResetAndPlay(tw, true);
    }
}
