namespace DuridaRuvir;

/// <summary>
/// One full-screen advert on its way: loading, held, open, released. A provider may answer late, twice or never: an answer counts once,
/// and only for the advert that was asked for last.
/// </summary>
public sealed class HeldAd(AdvertFormat format)
{
    /// <summary>Between the network's "closed" and the screen below, which may still be drawn anew.</summary>
    private const int FramesToClose = 3;
    /// <summary>So long it may be away from the screen before it counts as closed: once seen, and before.</summary>
    private const double GoneSecs = 1, ComingSecs = 5;

    private IAdvert? advert;
    private int request;
    private bool isAnswered, isEarned, isSeen, isOver, wasShowing;
    private double lastShowing;

    public bool IsLoading { get; private set; }
    /// <summary>From the moment it is told to show until it is closed.</summary>
    public bool IsOpen { get; private set; }
    /// <summary>When it was asked for, on the unscaled clock; 0 for none.</summary>
    public double ReqTime { get; private set; }
    /// <summary>Stays until the next one is loaded: what is told afterwards is told with it.</summary>
    public string Adapter { get; private set; } = "";
    public AdvertPaid? Paid { get; private set; }

    public bool IsHeld => advert is not null;
    public bool CanShow => !IsLoading && !IsOpen && advert?.CanShow == true;
    public float GetMinsSinceLoading() => ReqTime > 0 ? (float)((Time.UnscaledTime - ReqTime) / 60) : 0;

    public required Action<bool> Loaded { get; init; }
    /// <summary>Told whether the reward was earned.</summary>
    public required Action<bool> Closed { get; init; }
    public required Action ShowFailed { get; init; }
    public Action? Seen { get; init; }
    public required Action Clicked { get; init; }

    public void Load(string unit)
    {
        Release();
        int mine = request;
        (IsLoading, isAnswered, ReqTime) = (true, false, Math.Max(Time.UnscaledTime, 0.001));
        AdsService.SetApplicationMuted();
        Platform.Adverts.Load(format, unit, GDPRScreen2.UsingPersonalizedAds(), a => Answer(mine, a));
    }

    private void Answer(int mine, IAdvert? answer)
    {
        if (mine != request || isAnswered)
        {
            if (!ReferenceEquals(answer, advert)) Drop(answer);
            return;
        }
        isAnswered = true;
        advert = answer;
        HUDFPS.ExecuteInNonPerformanceCriticalSection(() =>
        {
            if (mine != request) return;
            IsLoading = false;
            Paid = null;
            if (advert is { } a) (a.Told, a.Paid, Adapter) = (news => Hear(a, news), paid => Take(a, paid), a.Adapter);
            else Release();
            Loaded(advert is not null);
        });
    }

    private void Take(IAdvert from, AdvertPaid paid)
    {
        if (from == advert && AdsService.bUseOnPaidEventListener && paid.Value > 0 && AdsService.AdValuePreciseEnough(paid.Precision))
            Paid = AdsService.Checked(paid, format);
    }

    // ---- on the screen

    public void Show(string placement)
    {
        if (!CanShow) return;
        (IsOpen, isEarned, isSeen, isOver, wasShowing, lastShowing) = (true, false, false, false, false, Time.RealTime);
        advert!.Show(placement);
    }

    private void Hear(IAdvert from, AdvertNews news)
    {
        if (from != advert || !IsOpen || isOver) return;
        switch (news)
        {
            case AdvertNews.Opened:
                (wasShowing, lastShowing) = (true, Time.RealTime);
                break;
            case AdvertNews.Seen:
                if (!isSeen) Seen?.Invoke();
                isSeen = true;
                break;
            case AdvertNews.Earned:
                isEarned = true;
                break;
            case AdvertNews.Clicked:
                Clicked();
                break;
            case AdvertNews.Closed:
                End(from, Close);
                break;
            case AdvertNews.Failed:
                End(from, Fail);
                break;
        }
    }

    /// <summary>Each frame: an advert that is gone from the screen is closed, also when nobody says so.</summary>
    public void Update()
    {
        if (!IsOpen || isOver || advert is not { } a) return;
        if (a.IsShowing) (wasShowing, lastShowing) = (true, Time.RealTime);
        else if (Time.RealTime - lastShowing > (wasShowing ? GoneSecs : ComingSecs)) End(a, wasShowing ? Close : Fail);
    }

    /// <summary>The window has the focus again, so nothing lies over it any more.</summary>
    public void ForceClose()
    {
        if (IsOpen && !isOver && advert is { } a) End(a, Close);
    }

    private void End(IAdvert a, Action end)
    {
        isOver = true;
        TimerService.Get()?.ExecuteAfterFrames(FramesToClose, () =>
        {
            if (a == advert) end();
        });
    }

    private void Close()
    {
        bool earned = isEarned;
        IsOpen = false;
        Release();
        Closed(earned);
    }

    private void Fail()
    {
        IsOpen = false;
        Release();
        ShowFailed();
    }

    /// <summary>Off the screen, forgotten, and whatever is still under way to it is for nobody.</summary>
    public void Release()
    {
        if (IsOpen) UtilExt.GA_LogException(format + " released while it was open", false);
        var old = advert;
        request++;
        (advert, IsLoading, IsOpen, ReqTime) = (null, false, false, 0);
        Drop(old);
    }

    private static void Drop(IAdvert? a)
    {
        if (a is null) return;
        (a.Told, a.Paid) = (null, null);
        a.Release();
    }
}
