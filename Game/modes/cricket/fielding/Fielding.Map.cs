/*
 * Runs the small map of the field: marks for the men and the ball, the number of the chosen layout
 * and the label for boosts. LayOut must have built the nodes before anything here is used. The
 * marks in tpUIFielders have the same indices as the positions of a Layout, and Put turns world
 * units into map units. A mark is moved either by its tween, which Send starts, or directly by the
 * methods here, so these halt the tween first or leave the mark alone while it runs.
 */
namespace DuridaRuvir;

// The map in the corner: a mark for each man and for the ball.
public sealed partial class Fielding
{
    /// <summary>
    /// The speed boost is held in km/h and converted for display only.
    /// </summary>
    private const float MphPerKmph = 0.621371f;

    public Panel pnlFieldSettings = null!;
    public Node goFielders = null!, goBall = null!, goBowler = null!, goBtnPrev = null!, goBtnNext = null!;
    public UILabelWithBG lblBgBoost = null!;
    public Label lblFieldNum = null!;
    /// <summary>B, K, F1 to F7.</summary>
    public readonly List<TweenPosition> tpUIFielders = new(11);
    public Vector3 ballPos;
    /// <summary>The mark follows the ball.</summary>
    public bool bUpdateBallPos;
    private Routine corShowFieldConfigNum;

    public void OnBtnFieldNext() => Turn(1);
    public void OnBtnFieldPrev() => Turn(-1);

    private void Turn(int step)
    {
        IncrementLayout(step);
        ShowFieldConfigNum();
    }

    public void ShowFieldConfigNum()
    {
        // Without this, quick presses would leave two fades setting the same alpha.
        corShowFieldConfigNum.Stop();
        corShowFieldConfigNum = Run(corShowNumber());
    }

    /// <summary>
    /// Fades in over ten steps of 0.05 s, stays for a second and fades out again, about 2 s in all.
    /// </summary>
    private async Routine corShowNumber()
    {
        const int Steps = 10;
        lblFieldNum.Node.SetActive(true);
        // Layouts count from 0, but the player sees them from 1.
        lblFieldNum.textLoc = LocNum(iLayout + 1);
        for (int i = 0; i < Steps; i++) await Show(i);
        lblFieldNum.Alpha = 1;
        await Wait.Seconds(1);
        for (int i = Steps; i > 0; i--) await Show(i);
        lblFieldNum.Node.SetActive(false);

        Wait Show(int part)
        {
            lblFieldNum.Alpha = (float)part / Steps;
            return Wait.Seconds(0.05f);
        }
    }

    public void ShowFieldSettingButtons(bool show) => goBtnPrev.LocalScale = goBtnNext.LocalScale = show ? Vector3.One : Vector3.Zero;

    public void ShowFielders(bool show)
    {
        // Bowler and keeper come before FirstFielder and keep their marks.
        for (int i = FirstFielder; i < tpUIFielders.Count; i++)
        {
            tpUIFielders[i].Halt();
            tpUIFielders[i].Node.SetActive(show);
        }
    }

    public void StopAllFielderMotion()
    {
        foreach (var mark in tpUIFielders) mark.Halt();
    }

    /// <summary>As the camera sees the field: from the bowler's end the batsman is above, and his off side on the left.</summary>
    public void LayMap(bool fromBowler)
    {
        goFielders.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, fromBowler ? MathF.PI : 0);
        // The offset brings the centre of the wall circle to the middle of the map. Half a turn
        // negates every place, so the sign of the offset changes with it.
        goFielders.LocalPosition = new Vector3(wallCircle_O * (fromBowler ? SCALE_WLD_TO_MAP : -SCALE_WLD_TO_MAP), 0);
    }

    public void SetHUDFromLayout(Layout layout)
    {
        for (int i = 0; i < tpUIFielders.Count; i++)
        {
            // A tween still running would carry the mark away from its new place.
            tpUIFielders[i].Halt();
            Put(tpUIFielders[i].Node, layout.positions[i]);
        }
    }

    /// <summary>
    /// The reverse of SetHUDFromLayout: it overwrites the caller's layout with the places where the
    /// marks are now, bowler and keeper included.
    /// </summary>
    public void GetLayoutFromHUD(Layout layout)
    {
        for (int i = 0; i < tpUIFielders.Count; i++)
        {
            var p = tpUIFielders[i].Node.LocalPosition;
            layout.positions[i] = new Vector2(p.X, p.Y) / SCALE_WLD_TO_MAP;
        }
    }

    private static void Put(Node mark, Vector2 place) =>
        mark.LocalPosition = new Vector3(place * SCALE_WLD_TO_MAP, mark.LocalPosition.Z);

    /// <summary>Every frame.</summary>
    public void UpdateBowlerAndBallPosition()
    {
        // The bowler's mark stops along with the ball's.
        if (!bUpdateBallPos) return;
        var at = InPlay.Ball.Node.Position;
        ballPos = at * SCALE_WLD_TO_MAP;
        Put(goBall, new Vector2(at.X, at.Z));
        // Beyond the rope there is no map.
        bool isOff = Vector2.DistanceSquared(new Vector2(at.X, at.Z), wallCircle_O) > wallCircle_R * wallCircle_R;
        // The mark grows with the ball's height, and scale 0 hides it.
        goBall.LocalScale = new Vector3(isOff ? 0 : ballScaleStart + ballPos.Y * ballScaleFactor);
        // Once he has fielded the ball his mark runs by itself.
        if (iFieldedBy == 0 || !InPlay.Bowler.transRootBone.Exists()) return;
        InPlay.Bowler.GetPosition(out var man);
        Put(goBowler, new Vector2(man.X, man.Z));
    }

    /// <summary>
    /// Taken schedules this through stopBall for the moment the ball is fielded; Check turns the
    /// following on again.
    /// </summary>
    public void StopUpdatingBallPos() => bUpdateBallPos = false;

    // ---- what power-ups add

    public void UpdateBoosterLabel()
    {
        bool any = reachBoost != 0 || speedBoost != 0;
        lblBgBoost.Node.LocalScale = any ? Vector3.One : Vector3.Zero;
        if (!any) return;
        string reach = reachBoost == 0 ? "" : GetReachBoostString(), speed = speedBoost == 0 ? "" : GetSpeedBoostString();
        // With just one boost the other string is empty, so no comma is needed.
        lblBgBoost.text = reach.Length > 0 && speed.Length > 0 ? reach + ", " + speed : reach + speed;
    }

    public string GetReachBoostString() => BoostText(reachBoost, "cm", "ffff00");

    /// <summary>
    /// A boost of 10 is 6.21371 mph and is shown as +6.2.
    /// </summary>
    public string GetSpeedBoostString() => UserSettings.SpeedUnits == eSpeedUnits.MPH
        ? BoostText(speedBoost * MphPerKmph, "mph", "0000ff") : BoostText(speedBoost, "kmph", "0000ff");

    private static string BoostText(float boost, string unit, string color) =>
        $"[{color}] {LocNum(Util.FormatUI("+{0:#.#}", boost))}{Loc(unit)}[-]";

    public void OnBtnBoosterLabelTip()
    {
        var lines = new List<string>(2);
        if (reachBoost > 0) lines.Add(Util.FormatUI(Loc("FielderReachBoostToolTip"), GetReachBoostString()));
        if (speedBoost > 0) lines.Add(Util.FormatUI(Loc("FielderSpeedBoostToolTip"), GetSpeedBoostString()));
        // The tip needs a last clicked button as its place; without one, or without a boost above
        // 0, nothing appears.
        if (lines.Count > 0 && Button.LastClicked is { } place) UIToolTip.Show(string.Join("\n", lines), place, true);
    }
}
