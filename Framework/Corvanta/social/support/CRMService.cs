namespace DuridaRuvir;

/// <summary>Commands of the support for one player. Without a server there are none.</summary>
public sealed partial class CRMService : Component
{
    public interface Observer;

    public static CRMService? m_Instance;
    public static int CommandsFetchPeriodSecs = 3600;

    public static void Initialize()
    {
        if (m_Instance is not null) return;
        Scenes.Persistent.Add("CRMService", n => m_Instance = n.Add<CRMService>());
    }

    public static CRMService? Get() => m_Instance;
    public void FetchCommands() { }
}
