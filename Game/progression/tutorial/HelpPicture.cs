namespace DuridaRuvir;

/// <summary>
/// The moving picture of a help topic, made of the pieces of the display: two kicks, over and over. The ring runs, stops, and the ball
/// comes; what the topic is about has a yellow edge.
/// </summary>
public sealed partial class HelpPicture : Component
{
    private const float KickSecs = 2.6f, StopAt = 1.35f, BallAt = 1.7f, ResultAt = 2;

    private static readonly int[] Way = [10, 21, 5, 14, 24, 3, 17, 9, 19, 6];
    /// <summary>The best cell of each kick.</summary>
    private static readonly int[] Best = [7, 1];
    private const int Paying = 11;

    private string topic = "";
    private double start;
    /// <summary>The kick whose speed is written.</summary>
    private int speedOf;

    protected override void WhenEnabled() => (start, speedOf) = (Time.RealTime, -1);

    protected override void Update()
    {
        double time = Time.RealTime - start;
        int kick = (int)(time / KickSecs) % 2;
        Show(kick, (float)(time % KickSecs));
    }

    private void Show(int kick, float t)
    {
        int best = Best[kick], target = topic == "cells" ? Paying : best;
        float pace = topic == "speed" ? kick == 0 ? 0.34f : 0.13f : 0.22f;
        int at = t >= StopAt ? target : Way[(int)(t / pace) % Way.Length];
        Put(star, best);
        Put(ring, at);
        ring.LocalScale = Vector3.One * (t is >= StopAt and < StopAt + 0.12f ? 1.15f : 1);
        // The ball flies from the spot into the cell.
        float flight = Math.Clamp((t - BallAt) / (ResultAt - BallAt), 0, 1);
        ball.LocalPosition = Vector3.Lerp(new Vector3(Width / 2, -Height - 30, 0), MiddleOf(target), flight);
        ball.LocalScale = Vector3.One * (t < BallAt ? 0 : 1.7f - 0.7f * flight);

        bool done = t >= ResultAt;
        hand.LocalScale = Vector3.One * (t is >= StopAt - 0.25f and < BallAt ? t < StopAt ? 1.1f : 0.95f : 0);
        hand.LocalPosition = MiddleOf(target) + new Vector3(18, -34, 0);
        int score = (topic == "rewards" ? 8 : 3) + kick + (done ? 1 : 0);
        SetText(lblScore, LocNum(score));
        SetText(lblChance, at == best ? "100%" : at == Paying ? "55%" : "70%");
        lblChance.Color = at == best ? Palette.Sun : Palette.Chalk;
        if (speedOf != kick) lblSpeed.Text = Util.FormatUI(Loc("SpeedN"), LocNum(kick == 0 ? 2 : 6));
        speedOf = kick;
        // What is won rises from its place.
        float rise = done ? (t - ResultAt) / (KickSecs - ResultAt) : 0;
        bool pays = topic == "cells" || topic == "rewards" && score == 10;
        won.SetActive(done && pays);
        won.LocalPosition = (topic == "cells" ? MiddleOf(Paying) : new Vector3(Width - 60, -96, 0)) + new Vector3(0, 34 * rise, 0);
    }

    private static void SetText(Label label, string text)
    {
        if (label.Text != text) label.Text = text;
    }

    private static void Put(Node piece, int cell) => piece.LocalPosition = MiddleOf(cell);
    private static Vector3 MiddleOf(int cell) =>
        new(GoalX + Step * (cell % GoalCells.Columns + 0.5f), -GoalY - Step * (cell / GoalCells.Columns + 0.5f), 0);
}
