namespace DuridaRuvir;

/// <summary>Commands of the support for one player. Without a server there are none.</summary>
public sealed partial class CRMService : Service<CRMService, CRMService.Observer>
{
    public interface Observer;

    public static int CommandsFetchPeriodSecs = 3600;

    public void FetchCommands() { }
}
