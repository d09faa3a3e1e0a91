namespace DuridaRuvir;

public sealed partial class Match
{
    /// <summary>All that decided the last delivery: played again with it, the ball goes the same way.</summary>
    public struct ReplayData
    {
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
        public Vector3 strikeBallLocNew, strikeBallVelNew;
        public float timeScale;
        public int sp;
        public float btSPTimingVal, btPwTimingVal, quantizedSwing, quantizedSpeed;
        public eOutType wicketType;
        public bool bValid;

        /// <summary>The first thing that is written of a new delivery: what was there is no whole one any more.</summary>
        public int PitchCell { readonly get => pitchCell; set => (pitchCell, bValid) = (value, false); }

        public readonly bool IsValid() => bValid;
        public void Invalidate() => bValid = false;
        public readonly void SendReport() { }
        public readonly void LogReplay(string category, string evCode, int value) { }
        public readonly void LogPlayerBallBowledEvent() { }
        public override readonly string ToString() => "";
    }
}
