/*
 * Takes a card from the wish to load it to FullyLoaded, or to a failure with a delay. LoadAd
 * checks whether loading is allowed and calls Request; the network answers through
 * OnAdLoadSuccess, which starts corFill, or OnAdLoadFail. corFill asks for the sizes of the
 * pictures, then corDownloadPictures fetches icon and cover one after the other, and
 * OnAllDownlodFinished tells the observer. Failures reported through OnAdLoadFail end in
 * ProcessFailure, which disposes of the card and sets nextLoadAfterT. CheckStuckInStatus turns a
 * load that hangs before the pictures into such a failure.
 */
namespace DuridaRuvir;

// From the wish for a card until its pictures are there. Nothing of it happens during a kick.
public abstract partial class BaseNativeAd
{
    /// <summary>
    /// Also the least age at which a status can count as stuck, however small STATUS_TIMEOUT is.
    /// </summary>
    private const double SecsBetweenChecks = 10;

    public static float expoBackoffAmplitude { get; set; } = 30;
    public static float expoBackoffBase { get; set; } = 2;
    public static float expoBackoffMaxMins { get; set; } = 15;
    /// <summary>Nothing is loaded that may be shown only so many seconds later; below 0 that does not matter.</summary>
    public static int maxCooldownForPreload { get; set; } = 60;
    /// <summary>A card may do without its pictures.</summary>
    public static bool bIgnoreTextureLoadFail { get; set; } = true;

    /// <summary>
    /// Failures in a row, which set the length of the back-off; a complete load or Reset brings it
    /// to 0.
    /// </summary>
    public int nSuccessiveLoadFails { get; private set; }
    /// <summary>
    /// On the clock of Time.RealTime; LoadAd refuses until then.
    /// </summary>
    public double nextLoadAfterT { get; private set; }
    /// <summary>Pictures are kept for the next time.</summary>
    protected bool bUseCachingService { get; set; }
    private Routine filling, pictures;
    /// <summary>
    /// Set by corAskSize and read by corDownloadPictures, which leaves out a picture that is too
    /// large.
    /// </summary>
    private bool bIconLimitExceeding, bImageLimitExceeding;
    /// <summary>
    /// Minus infinity lets the very first check through.
    /// </summary>
    private double lastStatusCheckTime = double.NegativeInfinity;
    /// <summary>
    /// Handed from the reporting thread to ProcessFailure; null means that no failure is waiting.
    /// </summary>
    private string? loadFailError;

    // ---- asking

    protected abstract bool LoadsInLowMemory { get; }
    /// <summary>Asks the network for a card, which answers by <see cref="OnAdLoadSuccess"/> or <see cref="OnAdLoadFail"/>.</summary>
    /// <returns>False when it was not asked after all.</returns>
    protected abstract bool Request();

    /// <summary>True when a load was started.</summary>
    public virtual bool LoadAd()
    {
        // A refusal here is no failure: it neither counts nor delays. Low memory stops just those
        // networks that do not load in it.
        if (!IsLoadingEnabled() || !LoadsInLowMemory && AnalyticsService.IsMemoryLow()
            || DailyLimitApplies() && AdsService.NativeAdDailyLimitHit() || CooldownPreventsPreload() || IsValid()
            || Time.RealTime < nextLoadAfterT || LoadingOrLoadedLimitReached()) return false;
        // A former card has left its status behind. It is cleared away outside a kick, and loading
        // is left to a later call.
        if (status != LoadStatus.None)
        {
            HUDFPS.ExecuteInNonPerformanceCriticalSection(DisposeAd);
            return false;
        }
        if (!Request()) return false;
        // OnAdLoadSuccess does its work on the next update, so even a card found at once meets
        // this status before corFill goes on.
        SetStatus(LoadStatus.DownloadingMeta);
        return true;
    }

    /// <summary>
    /// With a limit of 60, 61 seconds of cooldown left prevent loading and 60 do not.
    /// </summary>
    private static bool CooldownPreventsPreload() => maxCooldownForPreload >= 0 && NativeAdView.GetCooldownLeft() > maxCooldownForPreload;

    public void Reset() => (nextLoadAfterT, nSuccessiveLoadFails) = (0, 0);

    // ---- the card is there

    /// <summary>From any thread.</summary>
    public void OnAdLoadSuccess() => TimerService.m_Instance.ExecuteOnNextUpdate(() =>
    {
        if (bPurged) return;
        (revPaid, revCurrency) = (0, "");
        // A second answer must not have two routines filling the same adUnit.
        filling.Stop();
        filling = AdsService.Get()!.Run(corFill());
    });

    /// <summary>Writes what came into <see cref="adUnit"/>, unless that is done.</summary>
    protected virtual void Fill() { }
    /// <summary>The network does not draw them itself.</summary>
    protected virtual bool HasPicturesToLoad => true;

    private async Routine corFill()
    {
        await Yielders.PerformanceCriticalSecEnd;
        if (IsValid()) Fill();
        if (HasPicturesToLoad && IsValid())
        {
            // Their size is asked first: what is too large costs no download.
            bIconLimitExceeding = bImageLimitExceeding = false;
            await corAskSize(LoadStatus.GetIconInfo, adUnit.iconURL, NativeAdView.ICON_MAX_KBYTES);
            await corAskSize(LoadStatus.GetCoverInfo, adUnit.imageURL, NativeAdView.IMAGE_MAX_KBYTES);
        }
        await Yielders.PerformanceCriticalSecEnd;
        // The card may have been disposed of during the waits, so it is checked anew after them.
        if (!IsValid()) OnAdLoadFail("nativeAd was disposed");
        else if (HasPicturesToLoad) OnAdLoadSuccessProcessing_finalize();
        else OnAllDownlodFinished();
    }

    private async Routine corAskSize(LoadStatus asking, string url, int mostKBytes)
    {
        await Yielders.PerformanceCriticalSecEnd;
        // A limit below 1 means none, so there is nothing to ask. Empty addresses and assets are
        // skipped too, and the status stays as it was.
        if (mostKBytes < 1 || url.Length == 0 || WebRequest.IsAsset(url)) return;
        SetStatus(asking);
        // Null until the answer comes. If it never does, CheckStuckInStatus reports a failure, and
        // ProcessFailure ends this wait by stopping filling.
        long? bytes = null;
        UtilExt.GetContentInfoAsync(url, (length, _) => bytes = length);
        while (bytes is null) await Wait.NextFrame;
        // Whole kilobytes are compared: with a limit of 200, 205,823 bytes still pass and 205,824
        // are too many.
        bool tooLarge = bytes / 1024 > mostKBytes;
        if (asking == LoadStatus.GetIconInfo) bIconLimitExceeding = tooLarge;
        else bImageLimitExceeding = tooLarge;
    }

    /// <summary>
    /// A card needs a title, and its pictures must not have been started yet. The second test
    /// relies on the order of LoadStatus, where all that comes from DownloadingIcon on is too late.
    /// </summary>
    private void OnAdLoadSuccessProcessing_finalize()
    {
        if (adUnit.title.Length == 0)
            OnAdLoadFail(Util.Format("Bad data. iconURL:{0}, coverURL:{1}, title:{2}, cta:{3}", adUnit.iconURL, adUnit.imageURL,
                adUnit.title, adUnit.cta));
        else if (status >= LoadStatus.DownloadingIcon) OnAdLoadFail(Util.Format("wrong status: {0}", status));
        else pictures = AdsService.Get()!.Run(corDownloadPictures());
    }

    private async Routine corDownloadPictures()
    {
        SetStatus(LoadStatus.DownloadingIcon);
        // Nothing here waits for this picture, so the card can be complete without it.
        if (adUnit.adChoicesIconURL.Length > 0) adUnit.wwwChoices = Util.WebRequestStartGet(adUnit.adChoicesIconURL, Bytes(0));
        if (!bIconLimitExceeding) adUnit.wwwIcon = Get(adUnit.iconURL, NativeAdView.ICON_MAX_KBYTES);
        if (adUnit.wwwIcon is { } icon)
        {
            await icon;
            // HasCome has already disposed of the card and set the delay; going on would give it a
            // new status.
            if (!HasCome(icon)) return;
        }
        await Yielders.PerformanceCriticalSecEnd;
        SetStatus(LoadStatus.DownloadingCover);
        if (!bImageLimitExceeding) adUnit.wwwCover = Get(adUnit.imageURL, NativeAdView.IMAGE_MAX_KBYTES);
        if (adUnit.wwwCover is { } cover)
        {
            await cover;
            if (!HasCome(cover)) return;
        }
        await Yielders.PerformanceCriticalSecEnd;
        OnAllDownlodFinished();
    }

    /// <summary>A download larger than its server announced is cut off at the limit.</summary>
    private WebRequest? Get(string url, int mostKBytes) => url.Length == 0 ? null
        : bUseCachingService ? CachingService.getCachedWWW(url, Bytes(mostKBytes)) : Util.WebRequestStartGet(url, Bytes(mostKBytes));

    /// <summary>
    /// The last byte count that corAskSize still accepts: 200 gives 201 * 1024 - 1 = 205,823. A
    /// limit below 1 gives LargestAnswer. The sum is done in long, so a large limit cannot overflow
    /// before Math.Min cuts it down.
    /// </summary>
    private static int Bytes(int mostKBytes) =>
        mostKBytes < 1 ? WebRequest.LargestAnswer : (int)Math.Min(WebRequest.LargestAnswer, (mostKBytes + 1) * 1024L - 1);

    /// <summary>False when the card goes because of it.</summary>
    private bool HasCome(WebRequest www)
    {
        if (www.Answer is { Ok: true }) return true;
        var error = www.Answer!.Error ?? Util.ToString(www.Answer.Status);
        UtilExt.GA_LogEvent("NativeAd_ImgDownloadFail", Util.Format("{0} err:{1}", GetName(), error), www.Url, evCode: "NAIF");
        // The card goes on without this picture.
        if (bIgnoreTextureLoadFail) return true;
        DisposeAd();
        IncrementNFails();
        RetryLoadWithBackoff("TextureFailed");
        return false;
    }

    protected void OnAllDownlodFinished()
    {
        nSuccessiveLoadFails = 0;
        // Set before the observer is told, so that it finds the card loaded.
        SetStatus(LoadStatus.FullyLoaded);
        observer?.OnLoaded(this);
    }

    // ---- there is none

    /// <summary>From any thread. Of several failures at once the last one counts, once.</summary>
    public void OnAdLoadFail(string error)
    {
        // Written before the call is queued, so ProcessFailure finds the text.
        Volatile.Write(ref loadFailError, error);
        TimerService.m_Instance.ExecuteOnMainThread_NCS(ProcessFailure);
    }

    private void ProcessFailure()
    {
        // Takes the error and empties the field in one step; further queued calls find null and do
        // nothing.
        if (Interlocked.Exchange(ref loadFailError, null) is not { } error || bPurged) return;
        filling.Stop();
        // Comes before RetryLoadWithBackoff, which reads the count.
        IncrementNFails();
        if (AdsService.bLogNativeLoadFailedEvent)
            UtilExt.GA_LogEvent("NativeAdsLoadFailed", GetName(), Util.Format("nFails:{0}, err:{1}", nSuccessiveLoadFails, error));
        DisposeAd();
        // The delay is set before the observer hears of the failure, so a LoadAd from there is
        // refused instead of asking again at once.
        RetryLoadWithBackoff(error);
        observer?.OnLoadFail(this);
    }

    private void IncrementNFails()
    {
        nSuccessiveLoadFails++;
        if (NativeAdManager.bSaveNFails) Prefs.SetInt(GetNLoadFailsKey(), nSuccessiveLoadFails);
    }

    private void RetryLoadWithBackoff(string error)
    {
        // The texts looked for are in small letters, so "No-Fill" is found as "no-fill".
        var (delay, backOff) = GetLoadFailRetryDelayAndBackoff(error.ToLowerInvariant());
        double secs = delay;
        if (backOff)
        {
            // With amplitude 30 and base 2 the first failure adds 0 seconds, the second 30, the
            // third 90 and the sixth 930, which the limit of 15 minutes cuts to 900.
            double extra = expoBackoffAmplitude * (Math.Pow(expoBackoffBase, Math.Max(nSuccessiveLoadFails - 1, 0)) - 1);
            secs += Rng.Range(0f, 2f) + Math.Min(extra, expoBackoffMaxMins * 60);
        }
        nextLoadAfterT = Time.RealTime + secs;
    }

    /// <summary>A network that has nothing is asked again soon, one that refuses the game much later.</summary>
    private static (int Secs, bool BackOff) GetLoadFailRetryDelayAndBackoff(string error)
    {
        bool Says(string text) => error.Contains(text);
        // The first match wins. Texts that match nothing, such as "LoadingTimedOut", wait 60 to 70
        // seconds without back-off.
        return Says("disabled") || Says("unsupported sdk version") ? (10800 + Rng.Range(0, 20), true)
            : Says("too frequently") ? (1800 + Rng.Range(0, 20), true)
            : Says("network error") || Says("bad data") ? (Rng.Range(30, 40), false)
            : (Rng.Range(60, 70), Says("no fill") || Says("no-fill"));
    }

    // ---- stuck on the way

    public void CheckStuckInStatus()
    {
        if (Time.UnscaledTime - lastStatusCheckTime < SecsBetweenChecks) return;
        lastStatusCheckTime = Time.UnscaledTime;
        // Time spent in kicks is left out, since loading rests then and would look stuck after a
        // long one.
        double age = HUDFPS.GetTotalTimeInNonPerfCriti() - tLastStatusSet;
        if (age <= NativeAdManager.STATUS_TIMEOUT || age < SecsBetweenChecks) return;
        if (status is LoadStatus.DownloadingMeta or LoadStatus.GetIconInfo or LoadStatus.GetCoverInfo)
        {
            Report("NativeAd:{0} stuck in status:{1} for:{2}. Force OnAdLoadFail");
            OnAdLoadFail("LoadingTimedOut");
        }
        else if (status is LoadStatus.Shown or LoadStatus.ImpressionLogged)
        {
            // A card without a view would never be hidden and would hold its place, so it goes.
            // One that a view still uses is kept, and is reported if it has not yet counted as
            // seen.
            if (AdsService.GetViewUsingNativeAd(this) is not { } view)
            {
                Report("NativeAd:{0} stuck in status:{1} for:{2} with no View using it. Dispose & Load");
                DisposeAd();
            }
            else if (status == LoadStatus.Shown) Report("NativeAd:{0} stuck in status:{1}, for:{2}. Used by: {3}", view.key);
        }

        void Report(string text, string by = "") => UtilExt.GA_LogExceptionFormat(text, false, GetName(), status, age, by);
    }
}
