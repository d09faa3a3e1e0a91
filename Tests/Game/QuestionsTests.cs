/*
 * Puts questions directly to services and text components and compares the answers with fixed
 * values. The first test sets up one lesson by a config update and asks the tutorial and
 * statistics services about it; the second breaks lines in a 3D text by calling the component by
 * hand.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Questions that the game itself does not ask yet.</summary>
public class QuestionsTests
{
    [Fact]
    public void Lessons_and_statistics_answer_whoever_asks() => Fresh.Run(() =>
    {
        TutorialService.bKnowsAll = false;
        Player.ArrivesAndIsReady();
        TutorialService.Get()!.UpdateConfig(Json.Parse("""
            [{"Key":"ActionPhase_Upgrade","Operation":"Update","MsgStr":"tutStamina",
              "KVP":[["StartCondition","BallReleased"],["StartCondition2","N1RunsSinceLastMsg"],["DeliveryConfig1","3,1"]]}]
            """)!);
        // Has to come before the table, which expects the 15 runs it gives out.
        Assert.True(TutorialService.IsCurrTutorialMsgWaitingOnRuns(out int runs));
        // The answers are all taken while the table is built, before the first comparison. The
        // question goes into both tuples, so a failure names it.
        foreach (var (question, expected, answer) in new (string, object?, object?)[]
        {
            ("active", true, TutorialService.IsTutorialActive()), ("aerial", false, TutorialService.IsAerialTutorialActive()),
            ("batting", true, TutorialService.IsBattingTutorialActive()), ("runs", 15, runs),
            ("timing", false, TutorialService.IsTimingPowerupTutorialActiveAndConditionsMet()),
            ("upgrade", false, TutorialService.IsUpgradeTutorialActiveAndConditionsMet()),
            ("upgrade over", false, TutorialService.IsUpgradeTutorialActiveOrCompleted()),
            ("of that key", "ActionPhase_Upgrade", TutorialService.GetTutorial("ActionPhase_Upgrade")?.key),
            ("of no key", null, TutorialService.GetTutorial("x")), ("least help", 40, TutorialService.GetUpgradesTutAssistMinThreshold()),
            ("direction", 3, TutorialService.GetDeliveryForcedShotDir()),
            ("by chance", false, TutorialService.ShouldLogExcIfUsingRandomDeliveryConfig()),
            ("known to fail", false, StatsService.IsAIKnownShotFail("x")), ("power", 1f, StatsService.GetSkillRatioScalePower(0.3f)),
        }) Assert.Equal((question, expected), (question, answer));
        RateMeService.Get()!.ShowHowToRateMsg();
        Fresh.Play("wait 0.5\nsee Choose your stars and leave a word. Thank you!");
    });

    [Fact]
    public void A_text_in_the_scene_breaks_by_letters_or_by_words() => Fresh.Run(() =>
    {
        Scenes.Load("Tutorial");
        var node = Scenes.Find("Tutorial")!.Add("Text");
        var text = node.Add<Text3D>();
        text.Text = "eeeeeee";
        // The limit is measured while the text is still seven letters wide, with 1% to spare for
        // rounding. The component is switched off so that it works only when called below.
        var lines = node.Add<TextMeshController>(t => (t.m_maxWidth, t.Enabled) = (text.Bounds.X * 1.01f, false));
        text.Text = "eee ee eeeee\neeeeeeeeee e";
        lines.UpdateFast();
        // By letters: the ten in a row are cut after the seventh, and the remaining three share a
        // line with the last word.
        Assert.Equal("eee ee\neeeee\neeeeeee\neee e", text.Text);
        text.Text = "ee\tee  e\nee eeeeeee";
        // By words: a tab or a double space becomes one space, and a line breaks only between
        // words.
        lines.Update1();
        Assert.Equal("ee ee e\nee\neeeeeee", text.Text);
    });
}
