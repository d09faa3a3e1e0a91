namespace DuridaRuvir;

/// <summary>An advert with a viewer who does as he was told.</summary>
public sealed class TestAdvert : IAdvert
{
    /// <summary>Loaded and not released: what still takes memory.</summary>
    public static int Alive { get; private set; }
    /// <summary>Where adverts were shown.</summary>
    public static List<string> Placements { get; } = [];

    private bool isReleased;

    public TestAdvert() => Alive++;

    public string Adapter { get; init; } = "HouseAdapter";
    public bool CanShow { get; set; } = true;
    public bool IsShowing { get; set; }
    public Action<AdvertNews>? Told { get; set; }
    public Action<AdvertPaid>? Paid { get; set; }
    /// <summary>Runs in the frame after it was shown.</summary>
    public Action<TestAdvert> Viewer { get; init; } = static a => a.Tell(AdvertNews.Opened, AdvertNews.Seen, AdvertNews.Earned,
        AdvertNews.Closed);

    public void Tell(params ReadOnlySpan<AdvertNews> news)
    {
        foreach (var n in news)
        {
            if (n is AdvertNews.Closed or AdvertNews.Failed) IsShowing = false;
            Told?.Invoke(n);
        }
    }

    public void Show(string placement)
    {
        Placements.Add(placement);
        (CanShow, IsShowing) = (false, true);
        MainThread.Post(() => Viewer(this));
    }

    public void Hide() => (CanShow, IsShowing) = (true, false);

    public void Release()
    {
        if (isReleased) return;
        (isReleased, IsShowing) = (true, false);
        Alive--;
    }
}
