/*
 * Wires the four power-up buttons to the bowler and the fielding, and shows what they add.
 * InitBoosts runs once from Wake and gives each button its product name and a check that decides
 * whether to highlight it. A press, or its undoing, makes the bowler or the fielding recompute its
 * boost, after which the labels are redrawn from the new values. The chance of a bad stroke
 * follows only from the two bowling boosts.
 */
namespace DuridaRuvir;

// The power-ups of the bowling side.
public sealed partial class BowlingHUD
{
    public BtnBoostHelper btnBoostAero = null!, btnBoostSpeed = null!, btnBoostReflex = null!, btnBoostSprint = null!;
    public Table tblBoosters = null!;
    public Label lblBoostSpeed = null!, lblBoostSwing = null!;

    /// <summary>
    /// Built at the first read and then kept, so LayOut must have made the buttons by then; nulls
    /// read too early would stay in the array.
    /// </summary>
    private BtnBoostHelper[] Boosts => field ??= [btnBoostAero, btnBoostSpeed, btnBoostReflex, btnBoostSprint];

    private void InitBoosts()
    {
        btnBoostAero.highlightCheckFunc = () => Helps(btnBoostAero);
        btnBoostSpeed.highlightCheckFunc = () => Helps(btnBoostSpeed);
        // This check answers false whatever the state, so it never recommends the fielding pair.
        btnBoostReflex.highlightCheckFunc = btnBoostSprint.highlightCheckFunc = IsWorthActivatingFieldingPwUp;
        btnBoostAero.Init("BowlingPowerupAero");
        btnBoostSpeed.Init("BowlingPowerupSpeed");
        btnBoostReflex.Init("FieldingPowerupReflex");
        btnBoostSprint.Init("FieldingPowerupSprint");

        static bool Helps(BtnBoostHelper b) => UserSettings.TimingHint && !b.IsActivated() && IsWorthActivatingBowlingPwUp();
    }

    public void UpdateBoosterHUD()
    {
        foreach (var b in Boosts) b.PopulateUI();
        tblBoosters.Reposition();
    }

    public void UpdateBoosterLabels()
    {
        Tell(lblBoostSpeed, InPlay.Bowler.speedBoost);
        Tell(lblBoostSwing, InPlay.Bowler.swingBoost);

        static void Tell(Label label, float boost)
        {
            // Hides an ancestor and not just the number, so a change to the nesting in Arrow
            // changes what disappears here.
            label.Node.Ancestor(2)!.SetActive(boost > 0);
            if (boost > 0) label.Text = Percent("+{0:#.#}%", boost);
        }
    }

    public static bool IsWorthActivatingBowlingPwUp() => true;
    public static bool IsWorthActivatingFieldingPwUp() => false;

    /// <summary>True when the ball counted against any of them: each is asked.</summary>
    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting)
    {
        bool any = false;
        foreach (var b in Boosts) any |= b.OnDeliveryFinished(deliveryType, bPlayerBatting);
        return any;
    }

    public void OnBtnBoostSwing()
    {
        // Must come first: the labels read speedBoost and swingBoost.
        InPlay.Bowler.UpdateBoostParams();
        UpdateBoosterLabels();
        TellBadShotProb();
    }

    public void OnBtnBoostSwingDeactivate() => OnBtnBoostSwing();

    public void OnBtnBoostSpeed()
    {
        OnBtnBoostSwing();
        InPlay.Hud.UpdateBallSpeedUI();
    }

    public void OnBtnBoostSpeedDeactivate() => OnBtnBoostSpeed();

    public void OnBtnBoostAgility()
    {
        InPlay.Fielding.UpdateBoostParams();
        InPlay.Fielding.UpdateBoosterLabel();
    }

    public void OnBtnBoostAgilityDeactivate() => OnBtnBoostAgility();
    public void OnBtnBoostSprint() => OnBtnBoostAgility();
    public void OnBtnBoostSprintDeactivate() => OnBtnBoostAgility();
}
