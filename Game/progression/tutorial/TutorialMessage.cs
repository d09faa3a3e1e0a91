namespace DuridaRuvir;

public enum eTutorialMessageStartCondition { WithPrevMsgClosed = 0, NewDeliveryStart = 7, ScreenShown = 11 }
/// <summary>None: the player reads, and presses Next. PressButton: the player presses what the hand points at.</summary>
public enum eTutorialInteraction { None, PressButton }
public enum eTutorialMsgPos { Auto, Top, Center, Bottom }

/// <summary>One speech bubble of a lesson: what it says, what it points at, when it comes and how it ends.</summary>
public sealed class TutorialMessage
{
    /// <summary>Key of its text, by which settings find it.</summary>
    public string Message = "";
    public eTutorialMsgPos msgPos;
    /// <summary>Names of the piece and of some nodes above it: "EnergyCapacity/btnUpgrade". Empty for none.</summary>
    public string goToPoint = "";
    public eTutorialInteraction Interaction;
    /// <summary>Only for a player who strikes, or one who keeps goal; in a menu for everybody.</summary>
    public bool playerBatting = true;
    public eTutorialMessageStartCondition StartCondition;
    /// <summary>Seconds of real time before it comes.</summary>
    public float StartDelay;
    /// <summary>
    /// "UpgradeFinished,Skip" and perhaps a number: a finished upgrade closes it, and so many messages after it are left out.
    /// </summary>
    public string AutoCloseCondition = "";
    /// <summary>Pace of the game while it is there.</summary>
    public float setTimeScale;
    /// <summary>More is to come, and the lesson can be skipped.</summary>
    public bool iconNext = true;

    /// <summary>A field by its name in the list and in the settings.</summary>
    public void Set(string field, Json value)
    {
        switch (field)
        {
            case "Message": Message = value.AsText; break;
            case "MsgPos": msgPos = Enum.Parse<eTutorialMsgPos>(value.AsText); break;
            case "GoToPoint": goToPoint = value.AsText; break;
            case "Interaction": Interaction = Enum.Parse<eTutorialInteraction>(value.AsText); break;
            case "PlayerBatting": playerBatting = value.AsBool; break;
            case "StartCondition": StartCondition = Enum.Parse<eTutorialMessageStartCondition>(value.AsText); break;
            case "StartDelay": StartDelay = value.AsFloat; break;
            case "AutoCloseCondition": AutoCloseCondition = value.AsText; break;
            case "SetTimeScale": setTimeScale = value.AsFloat; break;
            case "IconNext": iconNext = value.AsBool; break;
            default: UtilExt.GA_LogExceptionFormat("Tutorial Config Override Key not found: {0}", false, field); break;
        }
    }

    /// <summary>Pairs of a name and a value.</summary>
    public void UpdateConfig(Json pairs)
    {
        foreach (var pair in pairs.Items) Set(pair[0].AsText, pair[1]);
    }
}
