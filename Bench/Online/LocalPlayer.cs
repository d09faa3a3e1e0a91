namespace DuridaRuvir;

/// <summary>Connects the game in this process with <see cref="LocalOnline"/>, by a browser that knows who sits there.</summary>
public static class LocalPlayer
{
    private static readonly HttpClient Browser = new();

    /// <param name="deployment">From <see cref="LocalOnline.Deployment"/>. Before the services start.</param>
    /// <param name="name">Signs in with any network at once.</param>
    public static void Connect(string deployment, string name)
    {
        Deployment.Json = Json.Parse(deployment)!;
        Platform.Device = new Networked();
        Platform.Http = new HttpService();
        Platform.Accounts = new BrowserAccounts(static () => { });
        BrowseAs(name);
    }

    /// <summary>Whoever signs in is this player.</summary>
    public static void BrowseAs(string name) => Platform.OpenAddress = address =>
    {
        _ = Browser.GetAsync($"{address}&name={Uri.EscapeDataString(name)}");
        return true;
    };
}
