namespace DuridaRuvir;

/// <summary>
/// Messages that come with the settings, and whether each was read and answered. Nothing shows them yet: the two counts are all there is.
/// </summary>
public sealed class ServerMessagingService : Service<ServerMessagingService, Service.Nobody>, AppSettingsService.Observer
{
    private sealed record Message(int uid, bool bViewed, bool bActioned);

    private const string KeyCount = "\u0001";

    private List<Message> m_Messages = [];
    private bool bCacheRead;

    public int m_NMessagesUnread => m_Messages.Count(static m => !m.bViewed);
    public int m_NMessagesToAction => m_Messages.Count(static m => !m.bActioned);

    private static string Key(int position, char field) => $"\u0002.{Util.ToString(position)}.{field}";

    /// <summary>What is new comes first; what the settings no longer hold is forgotten.</summary>
    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        if (!bCacheRead) LoadCachedMessages();
        var ids = jnSettings["server_messages"].Items.Select(static m => m["uid"].AsInt).ToList();
        // Taken out one by one: a second message of the same id is a new one.
        var kept = m_Messages.Where(m => ids.Remove(m.uid)).ToList();
        m_Messages = [.. ids.Select(static id => new Message(id, false, false)), .. kept];
        SaveMessagesToCache();
    }

    private void LoadCachedMessages()
    {
        bCacheRead = true;
        for (int i = 0, n = Prefs.GetInt(KeyCount); i < n; i++)
            m_Messages.Add(new(Prefs.GetInt(Key(i, '\u0003')), Prefs.GetInt(Key(i, '\u0004')) == 1, Prefs.GetInt(Key(i, '\u0005')) == 1));
    }

    private void SaveMessagesToCache()
    {
        if (m_Messages.Count == 0 && !Prefs.Has(KeyCount)) return;
        Prefs.SetInt(KeyCount, m_Messages.Count);
        for (int i = 0; i < m_Messages.Count; i++)
        {
            var m = m_Messages[i];
            Prefs.SetInt(Key(i, '\u0003'), m.uid);
            Prefs.SetInt(Key(i, '\u0004'), m.bViewed ? 1 : 0);
            Prefs.SetInt(Key(i, '\u0005'), m.bActioned ? 1 : 0);
        }
        Prefs.FlushLater();
    }
}
