namespace DuridaRuvir;

/// <summary>The last one closed, an event of the match, or a screen that has come.</summary>
public enum eTutorialMessageStartCondition
{
    WithPrevMsgClosed, BallReleased, RunupStarted, PitchPointSelected, SwingDirSelected, SwingAmtSelected, SpeedSelected, NewDeliveryStart,
    AssistFallsBelowThresh1, AssistFallsBelowThresh2, ShotDirSelected, ScreenShown,
}
/// <summary>So many balls or runs after the last message, or a power-up that can be had.</summary>
public enum eTutorialMessageStartCondition2
{
    None, N1DeliveriesSinceLastMsg, N2DeliveriesSinceLastMsg, N1RunsSinceLastMsg, N2RunsSinceLastMsg, TimingPowerupUnlocked,
    GapsPowerupUnlocked,
}
/// <summary>How much help the batsman has, at least or at most.</summary>
public enum eTutorialMessageStartCondition3 { None, AssistMinThresh1, AssistMaxThresh1 }
/// <summary>None: the player reads, and presses Next. PressButton: the player presses what the hand points at.</summary>
public enum eTutorialInteraction { None, PressButton, MoveBatsmanToPos, Swipe }
/// <summary>BlockTouches: nothing answers until the next message comes.</summary>
public enum eTutorialEndState { None, BlockTouches }
/// <summary>Beside: to the right of a hand that points up or down.</summary>
public enum eTutorialMsgPos { Auto, Top, Center, Bottom, Beside }
public enum eDirection { Auto, Up, Down, Left, Right }

/// <summary>One speech bubble of a lesson: what it says, what it points at, when it comes and how it ends.</summary>
public sealed class TutorialMessage
{
    /// <summary>Key of its text, by which settings find it. A blank one shows nothing and is over at once.</summary>
    public string Message = "";
    public eTutorialMsgPos msgPos;
    /// <summary>Names of the piece and of some nodes above it: "EnergyCapacity/btnUpgrade". Empty for none.</summary>
    public string goToPoint { get; private set; } = "";
    /// <summary>The same, name by name: it is looked for in every frame.</summary>
    public string[] PathToPoint { get; private set; } = [];
    /// <summary>The only screen on which the piece is looked for; empty for all.</summary>
    public string goToPointCamera = "";
    /// <summary>Where the hand points.</summary>
    public eDirection arrowDir;
    public eTutorialInteraction Interaction;
    /// <summary>Where the batsman is to stand.</summary>
    public float xPos;
    /// <summary>Only for a player who strikes, or one who keeps goal; in a menu for everybody.</summary>
    public bool playerBatting = true;
    public eTutorialMessageStartCondition StartCondition;
    public eTutorialMessageStartCondition2 StartCondition2;
    public eTutorialMessageStartCondition3 StartCondition3;
    public eTutorialEndState endState;
    /// <summary>Seconds of real time before it comes, and seconds of the game after them.</summary>
    public float StartDelay, StartDelay2;
    /// <summary>
    /// "UpgradeFinished,Skip" and perhaps a number: a finished upgrade closes it, and so many messages after it are left out.
    /// </summary>
    public string AutoCloseCondition = "";
    /// <summary>
    /// Balls that are bowled until the further conditions hold, and from then on: cell, swing, its amount and speed, "x" for any.
    /// </summary>
    public string DeliveryConfig1 = "", DeliveryConfig2 = "";
    /// <summary>Pace of the game while it is there.</summary>
    public float setTimeScale;
    public bool RestoreTimeScaleOnClose = true;
    /// <summary>More is to come, and the lesson can be skipped.</summary>
    public bool iconNext = true;
    /// <summary>Each a name and a value with ":" between them.</summary>
    public readonly List<string> additionalData = [];

    /// <summary>Empty when there is none of that name; the first one counts.</summary>
    public string GetAdditionalData(string name) => additionalData.Select(static a => a.Split(':', StringSplitOptions.TrimEntries))
        .FirstOrDefault(a => a.Length > 1 && a[0] == name)?[1] ?? "";

    /// <summary>A field by its name in the list and in the settings.</summary>
    public void Set(string field, Json value)
    {
        switch (field)
        {
            case "Message": Message = value.AsText; break;
            case "MsgPos": msgPos = Enum.Parse<eTutorialMsgPos>(value.AsText); break;
            case "GoToPoint": (goToPoint, PathToPoint) = (value.AsText, value.AsText.Split('/')); break;
            case "GoToPointCamera": goToPointCamera = value.AsText; break;
            case "ArrowDir": arrowDir = Enum.Parse<eDirection>(value.AsText); break;
            case "Interaction": Interaction = Enum.Parse<eTutorialInteraction>(value.AsText); break;
            case "XPos": xPos = value.AsFloat; break;
            case "PlayerBatting": playerBatting = value.AsBool; break;
            case "StartCondition": StartCondition = Enum.Parse<eTutorialMessageStartCondition>(value.AsText); break;
            case "StartCondition2": StartCondition2 = Enum.Parse<eTutorialMessageStartCondition2>(value.AsText); break;
            case "StartCondition3": StartCondition3 = Enum.Parse<eTutorialMessageStartCondition3>(value.AsText); break;
            case "EndState": endState = Enum.Parse<eTutorialEndState>(value.AsText); break;
            case "StartDelay": StartDelay = value.AsFloat; break;
            case "StartDelay2": StartDelay2 = value.AsFloat; break;
            case "AutoCloseCondition": AutoCloseCondition = value.AsText; break;
            case "DeliveryConfig1": DeliveryConfig1 = value.AsText; break;
            case "DeliveryConfig2": DeliveryConfig2 = value.AsText; break;
            case "SetTimeScale": setTimeScale = value.AsFloat; break;
            case "RestoreTimeScaleOnClose": RestoreTimeScaleOnClose = value.AsBool; break;
            case "IconNext": iconNext = value.AsBool; break;
            case "AdditionalData": SetAdditionalData(value); break;
            default: UtilExt.GA_LogExceptionFormat("Tutorial Config Override Key not found: {0}", false, field); break;
        }
    }

    /// <summary>Pairs of a place in the list and a text. The first free place takes a new one.</summary>
    private void SetAdditionalData(Json pairs)
    {
        foreach (var pair in pairs.Items)
        {
            int i = pair[0].AsInt;
            if (i == additionalData.Count) additionalData.Add("");
            if (i >= 0 && i < additionalData.Count) additionalData[i] = pair[1].AsText;
        }
    }

    /// <summary>Pairs of a name and a value.</summary>
    public void UpdateConfig(Json pairs)
    {
        foreach (var pair in pairs.Items) Set(pair[0].AsText, pair[1]);
    }
}
