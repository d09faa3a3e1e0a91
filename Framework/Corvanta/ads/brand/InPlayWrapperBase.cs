namespace DuridaRuvir;

/// <summary>
/// A thing in the stadium on which a network shows its own advert, the unit. It knows where the unit stands in each kind of play, lets it
/// come and go, and counts how long it was seen and how long nothing happened.
/// </summary>
public abstract class InPlayWrapperBase : Component
{
    public enum Status { Showing, Shown, Hiding, Hidden }

    private const float LongestFrame = 1, AfterFailure = 99999;
    private const int LargestTexture = 1024;
    private static readonly Vector3 FarAway = new(99999);

    /// <summary>Which kind of play it is; empty where that does not matter.</summary>
    public static Func<string>? funcGetPlacementTransformKey { get; set; }

    /// <summary>Where it stands in each kind of play: nowhere in one that is not listed. Without a list it never moves.</summary>
    public List<(string key, Node trans)> lstGameModeTrans { get; } = [];
    private Dictionary<string, Node> mapGamemodeTrans = [];

    private MeshRenderer? mrRoot, mrUnit;
    private TweenPosition? twPos;
    private Node? shadow, unitParent;
    private (Vector3 Position, Quaternion Rotation, Vector3 Scale) unitInit;
    private bool placementEnabled = true, bInitialized, bTextureLargeEventLogged;
    private float initDelaySecs;
    private Action? funcOnFadeOut;

    protected bool bClickEnabled { get; private set; }
    protected bool bTextureUpdtePending { get; set; }
    public Status status { get; private set; } = Status.Hidden;
    public float inactiveForSecs { get; private set; }
    public float adSeenTime { get; private set; }

    // ---- what each network answers

    public abstract string GetNetworkName();
    public abstract bool IsManagerInitialized();
    public abstract bool IsInactive();
    public abstract Node GetSDKUnit();
    public abstract bool IsStatus_Loaded();
    public abstract bool IsWrapperClassActive();
    public abstract void SetStatus_Activating();
    public abstract bool ActivationAttempted();
    /// <summary>It has been in sight long enough.</summary>
    protected virtual void OnAdSeen() { }

    // ---- life

    protected override void Wake()
    {
        mapGamemodeTrans = lstGameModeTrans.ToDictionary(static t => t.key, static t => t.trans);
        var unit = GetSDKUnit();
        (mrRoot, mrUnit, twPos, shadow, unitParent) = (Get<MeshRenderer>(), unit.Get<MeshRenderer>(), unit.Get<TweenPosition>(),
            Node.Find("Shadow"), unit.Parent);
        mrUnit?.Material.Texture = null;
        unitInit = (unit.LocalPosition, unit.LocalRotation, unit.LocalScale);
        UpdateAppSettings(AppSettingsService.GetJsonNode("BrandAdService.Placements", false), false);
        Node.SetActive(false);
        Reset();
        TimerService.Get()?.DelayedCall_Secs(initDelaySecs, () => funcOnFadeOut = InitSelf);
    }

    /// <summary>New settings hold from the next time the picture is dark.</summary>
    public virtual void UpdateAppSettings(Json? placements, bool bNewAppSettings)
    {
        if (placements?.Has(Node.Name) != true) return;
        if (bNewAppSettings) funcOnFadeOut = Init;
        var own = placements[Node.Name];
        placementEnabled = !own.Has("enabled") || own["enabled"].AsBool;
        bClickEnabled = own.Has("clickEnabled") && own["clickEnabled"].AsBool;
        initDelaySecs = own.Has("initDelay") ? own["initDelay"].AsFloat : 0;
        if (own.Has("alpha") && own["alpha"].AsFloat is >= 0 and var alpha) mrRoot?.Material.Alpha = alpha;
        if (Three("pos") is { } position) Node.LocalPosition = position;
        if (Three("rot") is { } degrees) Node.LocalEuler = degrees;
        if (Three("scl") is { } scale) Node.LocalScale = scale;

        Vector3? Three(string key)
        {
            if (!own.Has(key)) return null;
            if (own[key] is { IsArray: true, Count: >= 3 } a && Util.TryParseFloat(a[0].AsText, out float x)
                && Util.TryParseFloat(a[1].AsText, out float y) && Util.TryParseFloat(a[2].AsText, out float z)) return new(x, y, z);
            UtilExt.GA_LogExceptionFormat("{0}: {1} is not three numbers", false, Node.Name, key);
            return null;
        }
    }

    public virtual void Init() => InitSelf();

    protected virtual void InitSelf()
    {
        if (!UserSettings.Ads || AdsService.GetPlTypBrandAdProb() == 0)
        {
            Node.SetActive(false);
            return;
        }
        Node.SetActive(IsWrapperClassActive());
        if (!IsWrapperClassActive() || !IsManagerInitialized() || bInitialized) return;
        bInitialized = true;
        GetSDKUnit().SetActive(true);
        SetStatus_Activating();
    }

    /// <summary>The picture is dark: what changes now is not seen changing.</summary>
    public virtual void OnFadeOutComplete()
    {
        var waiting = funcOnFadeOut;
        funcOnFadeOut = null;
        waiting?.Invoke();
        if (!placementEnabled) Node.SetActive(false);
        else if (bTextureUpdtePending && IsManagerInitialized()) TimerService.Get()?.ExecuteAfterFrames(1, UpdateTexture);
    }

    /// <summary>The network's object ends with it.</summary>
    public void Terminate()
    {
        var unit = GetSDKUnit();
        if (!unit.Exists()) return;
        unit.SetActive(false);
        unit.DestroyNow();
    }

    // ---- clocks

    /// <summary>A frame that took very long was a pause, and counts for nothing.</summary>
    public virtual void ManualUpdate(float dt)
    {
        if (!bInitialized || !UtilExt.IsNetworkReachable()) return;
        int enough = BrandAdService.minShowTimeForSeen;
        if (status == Status.Shown && GetSDKUnit().ActiveInTree)
        {
            float before = adSeenTime;
            adSeenTime += dt;
            if (before < enough && adSeenTime >= enough)
            {
                inactiveForSecs = 0;
                OnAdSeen();
            }
        }
        if (dt < LongestFrame && (IsInactive() || adSeenTime >= enough)) inactiveForSecs += dt;
    }

    public bool AdSeen() => adSeenTime > BrandAdService.minShowTimeForSeen;
    public void ClearInactiveFor() => inactiveForSecs = 0;
    public virtual void OnAdImpressed() => inactiveForSecs = 0;
    public virtual void OnAdLoadSuccess() => inactiveForSecs = adSeenTime = 0;
    public virtual void OnAdLoadFail() => inactiveForSecs = AfterFailure;

    // ---- coming and going

    /// <summary>False where it has no place in this kind of play.</summary>
    private bool SetGameModeSpecificTransform()
    {
        if (mapGamemodeTrans.Count == 0 || funcGetPlacementTransformKey?.Invoke() is not { Length: > 0 } key) return true;
        if (!mapGamemodeTrans.TryGetValue(key, out var at)) return false;
        (Node.LocalPosition, Node.LocalRotation, Node.LocalScale) = (at.LocalPosition, at.LocalRotation, at.LocalScale);
        return true;
    }

    public virtual void Show()
    {
        if (!IsStatus_Loaded() || status != Status.Hidden || !SetGameModeSpecificTransform()) return;
        var unit = GetSDKUnit();
        unit.Parent = unitParent;
        (unit.LocalPosition, unit.LocalRotation, unit.LocalScale) = unitInit;
        shadow?.SetActive(true);
        Go(Status.Showing, true, () => status = Status.Shown);
    }

    public virtual void Hide()
    {
        if (status is Status.Showing or Status.Shown) Go(Status.Hiding, false, Reset);
    }

    private void Go(Status way, bool comes, Action arrived)
    {
        status = way;
        if (!twPos.Exists() || !twPos.Node.ActiveInTree)
        {
            arrived();
            return;
        }
        twPos.Finished = arrived;
        if (comes) twPos.ToStart();
        else twPos.ToEnd();
        twPos.Play(comes);
    }

    /// <summary>The unit goes on working, far out of sight.</summary>
    protected virtual void Reset()
    {
        var unit = GetSDKUnit();
        unit.Parent = Node.Root;
        unit.Position = FarAway;
        shadow?.SetActive(false);
        status = Status.Hidden;
    }

    protected virtual void UpdateTexture()
    {
        if (mrUnit?.Material.Texture is not { } texture) return;
        if (!bTextureLargeEventLogged && Math.Max(texture.Width, texture.Height) > LargestTexture)
        {
            bTextureLargeEventLogged = true;
            UtilExt.GA_LogEvent(GetNetworkName() + "TextureLarge", Node.Name, Util.Format("[{0}x{1}]", texture.Width, texture.Height), 1,
                evCode: "amTL");
        }
        Util.MakeTex2DReadonly(texture);
    }
}
