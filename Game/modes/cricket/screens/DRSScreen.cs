/*
 * Shows the umpire's decision with the counts of earlier reviews, and sells another look at the
 * ball. Show picks a pose for each man, fills in the texts and takes the photos. OnBtnReview
 * starts the purchase set up in Wake, whose Paid callback hands over to the match through
 * StartReview; closing goes on through Leave instead. The photos are taken again after each step
 * through the poses and when Screen.Version has changed.
 */
namespace DuridaRuvir;

/// <summary>A decision of the umpire can be looked at again, for diamonds. Both men pose beside it.</summary>
public sealed partial class DRSScreen : BetweenBallsScreen
{
    /// <summary>The clip holds one still a second, and a press goes on by one.</summary>
    private const string Poses = "newHighScorePoses";
    private const int FrameRate = 5, FramesAStep = 5;

    public int reviewCost = 10, iFramePlayer, iFrameUmp;
    private Purchase withDiamonds = null!;
    /// <summary>
    /// Screen.Version at the time of the last photos; -1 before the first.
    /// </summary>
    private int photosOf = -1;

    /// <summary>What it shows: the word of the umpire, and how earlier reviews went. Whoever keeps the score sets it.</summary>
    public static string Decision { get; set; } = "OUT";
    public static (int Taken, int InFavour, int UmpiresCall) Reviews { get; set; }

    /// <summary>Somebody looks at the ball again. While nobody does, nothing can be paid.</summary>
    private static bool IsOffered => Globals.match.OrNull()?.GivesReview is not null;

    protected override void Wake()
    {
        // Price is a function, so a later change of reviewCost counts without a new Purchase.
        withDiamonds = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Price = () => reviewCost, Referer = "DRS", Paid = _ =>
            {
                // A review that costs nothing is not counted as a use.
                if (reviewCost > 0) effUsageCountUI.CountUse();
                GALogBackScreen();
                StartReview();
            }
        };
        base.Wake();
    }

    public override void Show()
    {
        // Both frames must be set before UpdateCharCameraRects, which poses the men by them.
        PickRandomFrame(goPlayer, out iFramePlayer);
        PickRandomFrame(goUmpire, out iFrameUmp);
        UpdateUI();
        base.Show();
        UpdateCharCameraRects();
    }

    public override void UpdateUI()
    {
        // Only the exact word OUT gets the flame colour; the same word is also the key for the
        // translation.
        bool isOut = Decision == "OUT";
        lblDecision.textLoc = Loc(Decision);
        sDecision.Color = isOut ? Palette.Flame : Palette.Diamond;
        lblReviewsTaken.Text = LocNum(Reviews.Taken);
        lblReviewsInFavour.Text = LocNum(Reviews.InFavour);
        lblReviewsLostUmpCall.Text = LocNum(Reviews.UmpiresCall);
        effUsageCountUI.UpdateUI(Reviews.Taken, "DRS");
        lblCost.Text = CurrencyBar.Written(reviewCost);
        btnReview.Interactable = IsOffered;
        // The rules lie below the home page, so without its address there is nothing to open.
        btnRules.Node.SetActive(UtilExt.GetHomePageURL().Length > 0);
        (IsOffered && reviewCost < 1 ? btnReview : btnOut)
            .LeadUnpaid(IsOffered && withDiamonds.IsCovered ? btnReview : null, btnReview, btnOut);
    }

    public void OnBtnClose() => Leave(static m => m.ContinueFromEndDSRScreen_Close());

    public void OnBtnReview()
    {
        // Asked again at the press, since the offer may have ended after UpdateUI set the button.
        if (IsOffered) withDiamonds.Buy();
    }

    public static void StartReview() => InPlay.Match.ContinueFromEndDSRScreen_Review();

    public void OnBtnDrsRules()
    {
        UtilExt.GA_LogEvent("GoToDRSRules", lblDecision.Text, Globals.match.OrNull()?.rData.ToString(), evCode: "gtDR");
        UtilExt.OpenURL(UtilExt.GetHomePageURL() + "/drs");
    }

    // ---- the poses

    public void OnBtnNext() => Step(FramesAStep);
    public void OnBtnPrev() => Step(-FramesAStep);

    private void Step(int frames)
    {
        // Each man turns over at the end of his own clip. With 20 as the last frame, 20 + 5 leads
        // to 0, and 0 - 5 leads to 20.
        iFramePlayer = Turned(iFramePlayer + frames, LastFrame(goPlayer));
        iFrameUmp = Turned(iFrameUmp + frames, LastFrame(goUmpire));
        UpdateCharCameraRects();

        static int Turned(int frame, int last) => frame > last ? 0 : frame < 0 ? last : frame;
    }

    /// <summary>
    /// A clip of 4 seconds gives 4 * 5 = 20; the cast drops a begun frame.
    /// </summary>
    private static int LastFrame(Node character) => (int)(PosesOf(character).Length * FrameRate);

    /// <summary>
    /// A character in which Find meets no Coach takes the striker's poses, the other the keeper's.
    /// The clip has to exist at that path, as the ! checks nothing.
    /// </summary>
    private static Clip PosesOf(Node character) =>
        Resources.Load<Clip>((character.Find("Coach") is null ? "Animations/striker@" : "Animations/keeper@") + Poses)!;

    /// <summary>
    /// Sample wants seconds: frame 7 is 1.4. Without the cast the division would drop the fraction.
    /// </summary>
    public static void SetCharToFrame(Node character, int frame) =>
        character.GetBelow<Animation>(includeInactive: true)!.Sample(PosesOf(character), (float)frame / FrameRate);

    /// <summary>
    /// Drawing a step and multiplying by 5 puts the frame on a full second of the clip, where a
    /// still is held.
    /// </summary>
    public static void PickRandomFrame(Node character, out int frame) =>
        frame = FramesAStep * Rng.Range(0, LastFrame(character) / FramesAStep + 1);

    /// <summary>Each man fills his half of the frame, however large the window is.</summary>
    public void UpdateCharCameraRects()
    {
        // Noted here so that Update leaves the photos alone until the version changes again.
        photosOf = Screen.Version;
        Take(goPlayer, iFramePlayer, picPlayer);
        Take(goUmpire, iFrameUmp, picUmpire);
    }

    private static void Take(Node character, int frame, Picture photo)
    {
        // The man has to be active, dressed and posed before his photo is taken.
        character.SetActive(true);
        Globals.DressTeam(character);
        SetCharToFrame(character, frame);
        PosePhoto.Take(character, photo);
    }

    protected override void Update()
    {
        base.Update();
        if (photosOf != Screen.Version) UpdateCharCameraRects();
    }
}
