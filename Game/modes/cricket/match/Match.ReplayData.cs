/*
 * Holds the record of one delivery, which live play fills and a replay reads back. A write through
 * PitchCell opens a new record by clearing bValid, and Practice sets bValid again once the ball
 * has ended. The same values go to the event log as text.
 */
namespace DuridaRuvir;

public sealed partial class Match
{
    /// <summary>All that decided the last delivery: played again with it, the ball goes the same way.</summary>
    public struct ReplayData
    {
        /// <summary>
        /// Assigning this field directly leaves bValid alone; a new delivery has to go through
        /// PitchCell.
        /// </summary>
        public int pitchCell, swingDir;
        public float swingAmt, speedAmt;
        public byte deliveryId;
        public Batsman.ShotSel selShot;
        public short shotSelAnim;
        public float strikeBallTime, strikeStartPosX, strikeLocX;
        public bool landInsideRope;
        public float landInsideRopeRange;
        public byte fieldLayout;
        public bool missNonStrikerStumps;
        public float btPwGapsVal, boPwSpeed, boPwAero, flPwReflex, flPwAgility;
        public eBatsmanType batsmanType;
        public eBowlerType bowlerType;
        public float batVelSpeedF;
        public int version;
        /// <summary>
        /// Practice writes place and velocity when the bat meets a live ball, and leaves them alone
        /// while a ball is being shown.
        /// </summary>
        public Vector3 strikeBallLocNew, strikeBallVelNew;
        /// <summary>
        /// Set at the run-up of a live ball and applied again when it is replayed, so both run
        /// equally fast.
        /// </summary>
        public float timeScale;
        public int sp;
        public float btSPTimingVal, btPwTimingVal, quantizedSwing, quantizedSpeed;
        public eOutType wicketType;
        /// <summary>
        /// False from the first write of a new delivery on. CanReplay and Practice both refuse a
        /// record in that state, as it may mix values of two balls.
        /// </summary>
        public bool bValid;
        /// <summary>Share of its speed with which the ball left the bat.</summary>
        public float strokePower;

        /// <summary>The first thing that is written of a new delivery: what was there is no whole one any more.</summary>
        public int PitchCell { readonly get => pitchCell; set => (pitchCell, bValid) = (value, false); }

        public readonly bool IsValid() => bValid;
        public void Invalidate() => bValid = false;
        public readonly void SendReport() => LogReplay("ReportingDelivery", "ReDe", 0);

        /// <summary>
        /// The label is three of the values joined by commas: animation 12, cell 5 and direction 1
        /// give "12,5,1". The whole line goes along as the next argument.
        /// </summary>
        public readonly void LogReplay(string category, string evCode, int value) =>
            UtilExt.GA_LogEvent(category, Util.Format("{0},{1},{2}", shotSelAnim, pitchCell, swingDir), ToString(), value, evCode: evCode);

        public readonly void LogPlayerBallBowledEvent()
        {
            // A replay repeats a ball that was already bowled, so it is not counted a second time.
            if (!BowlingController.bLogPlayerDeliveryBowled || Globals.match is { bIsReplaying: true }) return;
            UtilExt.GA_LogEvent("PlayerDeliveryBowled", Util.Format("pitchCell:{0}, swngLeft:{1}, fldLayout:{2}, bowlerType:{3}",
                pitchCell, swingDir, fieldLayout, bowlerType), evCode: "pdBw");
        }

        /// <summary>One line of 35 values. Tools read it: order and format stay.</summary>
        public override readonly string ToString()
        {
            var (at, way) = (strikeBallLocNew, strikeBallVelNew);
            // Places 0 to 34 follow the argument order, which is not the order of the fields:
            // boPwAero comes before boPwSpeed, and landInsideRopeRange stands at 33, far from
            // landInsideRope at 12. Places 27 to 32 carry four decimals, and both types are
            // written as numbers.
            return Util.Format("{0},{1},{2},{3},{4},{5},{6},{7},{8},{9},{10},{11},{12},{13},{14},{15},{16},{17},{18},{19},{20},{21},{22},"
                + "{23},{24},{25},{26},{27:0.0000},{28:0.0000},{29:0.0000},{30:0.0000},{31:0.0000},{32:0.0000},{33},{34}",
                pitchCell, swingDir, swingAmt, speedAmt, deliveryId, selShot.iDir, selShot.iAerial, selShot.indx, shotSelAnim,
                strikeBallTime, strikeStartPosX, strikeLocX, landInsideRope, fieldLayout, sp, btPwTimingVal, btPwGapsVal,
                missNonStrikerStumps, boPwAero, boPwSpeed, flPwReflex, flPwAgility, (int)batsmanType, (int)bowlerType, batVelSpeedF,
                btSPTimingVal, version, at.X, at.Y, at.Z, way.X, way.Y, way.Z, landInsideRopeRange, timeScale);
        }
    }
}
