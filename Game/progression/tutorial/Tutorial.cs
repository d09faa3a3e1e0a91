namespace DuridaRuvir;

/// <summary>A lesson: messages that follow each other.</summary>
public sealed class Tutorial
{
    public string key = "";
    public List<TutorialMessage> msgs = [];
    /// <summary>One who left the game during the lesson has had it.</summary>
    public bool bSkipIfInterrupted;
    /// <summary>Each of its balls is planned: one by chance is a mistake in it.</summary>
    public bool bLogExcIfUsingRandomDeliveryConfig;
    public bool bCompleted;
    /// <summary>How often its first message was shown.</summary>
    public int nAttempts;

    /// <summary>About upgrades: nobody leaves it without a coach.</summary>
    public bool IsAboutUpgrades => key.Contains("Upgrade", StringComparison.Ordinal);

    public static List<Tutorial> Read(Json list) => [.. list.Items.Select(static t =>
    {
        var made = new Tutorial { key = t["Key"].AsText, bSkipIfInterrupted = t["SkipIfInterrupted"].AsBool };
        made.bLogExcIfUsingRandomDeliveryConfig = t.Has("LogExcIfUsingRandomDeliveryConfig")
            && t["LogExcIfUsingRandomDeliveryConfig"].AsBool;
        foreach (var m in t["Messages"].Items)
        {
            var msg = new TutorialMessage();
            for (int i = 0; i < m.Count; i++) msg.Set(m.Keys[i], m.Items[i]);
            made.msgs.Add(msg);
        }
        return made;
    })];
}
