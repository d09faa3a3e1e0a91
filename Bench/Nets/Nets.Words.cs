namespace DuridaRuvir;

// What can be typed: who bats and who bowls, "slow" to see every clean stroke of the computer in slow motion, "field" for nine men who run
// for the ball, "replay" for the last one again, "review" for where it would have gone past the body, "settings" for the player's options,
// "screen DRSScreen" for one of the match's screens, and "score run" or "score match" for what it shows at its edge until the next ball.
public sealed partial class Nets
{
    /// <summary>Said once, it holds for every ball that follows.</summary>
    private bool watches, bowls;

    protected override void Update()
    {
        if (Pitch is null) return;
        foreach (var e in Input.Events)
            if (e is { Kind: InputKind.Text, Text: { } word }) Take(word.Trim());
    }

    private void Take(string word)
    {
        if (word.StartsWith("screen ")) OpenScreen(word["screen ".Length..]);
        if (word is "score run" or "score match") ShowScore(word == "score run");
        if (word == "settings") UISettings.LoadAndShow(GameScreen.instance);
        if (word == "slow") InPlay.Batsman.aiSlowMoProb = 100;
        if (word == "replay") InPlay.Practice.ReplayLastBall();
        if (word == "review") InPlay.Practice.ReviewLastBall();
        if (word == "field") InPlay.Practice.ShowField(true);
        else if (word is "watch" or "bat" or "bowl") (watches, bowls) = (word != "bat", word == "bowl");
        else return;
        InPlay.Practice.EndReplay();
        InPlay.Practice.ContinueToNextDelivery();
    }

    /// <summary>Practice gives every ball to the computer and the bat to the player: this comes right after.</summary>
    private void Share()
    {
        InPlay.Hud.ShowPracticeLabel(true);
        if (InPlay.Match.bIsReplaying) return;
        if (watches) InPlay.Batting.SetAuto(true);
        if (bowls) InPlay.Bowling.SetAuto(false);
    }
}
