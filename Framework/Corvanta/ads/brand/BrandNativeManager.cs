/*
 * Decides at each dark moment, through OnFadeOutComplete, whether the board gets a new card, keeps
 * the one it has or goes back to the game's name. Initialize puts up one board under the game
 * screen and Wake measures the untouched template, against which every later card is fitted. The
 * settings are static and outlive the board, while the card and its painted pictures belong to the
 * instance in inst. When a card is disposed of, its reference goes at once, but pictures and
 * layout wait for the end of the performance critical section.
 */
namespace DuridaRuvir;

/// <summary>
/// The board beside the goal. It shows a card while there is one, else the game's name, and changes only between two kicks. It never marks
/// a card as seen: the next one comes when the card has expired.
/// </summary>
public sealed class BrandNativeManager : Component
{
    /// <summary>Share of the line that is left to the title.</summary>
    private const float BesideIcon = 0.74f;
    private const string parentGoPath = "Ground", Template = "BrandAd/Brand_Ground_Native";

    public static float initDelay { get; private set; } = 10;
    private static float alpha = 0.5f;
    private static Color textColor = Color.Black;
    private static bool bEnabled = true, bShowLogos = true;
    /// <summary>The game may say no.</summary>
    public static Func<bool>? funShouldProcessBtnMore { get; set; }
    private static BrandNativeManager? inst;

    private Node goLogos = null!, goNativeAd = null!;
    private Text3D lblTitle = null!;
    private MeshRenderer texIcon = null!, texCover = null!;
    private Vector3 initTexIconScale, initTexCoverScale, titlePlace;
    private float titleSize, titleWidth;
    private BaseNativeAd? nativeAd;
    /// <summary>Of the card on show.</summary>
    private readonly List<Texture> pictures = [];

    public static bool IsInitialized() => inst.Exists();

    public static void UpdateAppSettings(Json jnSettings)
    {
        initDelay = AppSettingsService.GetFloatVal("BrandAdService.Native.InitDelay", 10, false, jnSettings);
        alpha = AppSettingsService.GetFloatVal("BrandAdService.Native.Alpha", 0.5f, false, jnSettings);
        bEnabled = AppSettingsService.GetBoolVal("BrandAdService.Native.Enabled", true, false, jnSettings);
        bShowLogos = AppSettingsService.GetBoolVal("BrandAdService.Native.ShowLogos", true, false, jnSettings);
        // Without a colour array the present colour stays. A setting read below this line would be
        // skipped in that case too.
        if (AppSettingsService.GetJsonArr("BrandAdService.Native.TextColor", false, jnSettings) is not { } color) return;
        Span<float> rgba = stackalloc float[4];
        // The colour is taken only when four parts are there and all parse. With three entries
        // whole is false before the loop, so color[i] is not read beyond the end; textColor then
        // stays and the fault is logged.
        bool whole = color.Count >= 4;
        for (int i = 0; i < 4 && whole; i++) whole = Util.TryParseFloat(color[i].AsText, out rgba[i]);
        if (whole) textColor = new(rgba[0], rgba[1], rgba[2], rgba[3]);
        else UtilExt.GA_LogException("BrandAdService: no colour: " + color);
    }

    public static void Initialize()
    {
        // A call that comes before the game screen or its ground node exists does nothing and can
        // be repeated; one that finds a living board does nothing either.
        if (IsInitialized() || UtilExt.GetGameScreen()?.Node.Find(parentGoPath) is not { } ground) return;
        if (Resources.Instantiate(Template, ground) is { } board) inst = board.Add<BrandNativeManager>();
    }

    protected override void Wake()
    {
        (goLogos, goNativeAd) = (Node.Find("Front/Logos")!, Node.Find("Front/Native")!);
        lblTitle = goNativeAd.Find("Title")!.Need<Text3D>();
        (texIcon, texCover) = (goNativeAd.Find("Icon")!.Need<MeshRenderer>(), goNativeAd.Find("Cover")!.Need<MeshRenderer>());
        (initTexIconScale, initTexCoverScale) = (texIcon.Node.LocalScale, texCover.Node.LocalScale);
        (titlePlace, titleSize, titleWidth) = (lblTitle.Node.LocalPosition, lblTitle.Size, lblTitle.Clip!.Value.Area.Width);
        // Write starts from titleSize, so the template must have been measured before this.
        Write(goLogos.Need<Text3D>(), Util.GetAppName(), titleWidth);
        HideNativeAd();
    }

    protected override void WhenDestroyed()
    {
        // Takes the callback off the card, which may outlive the board and would otherwise call
        // into a destroyed one.
        Forget();
        // Only the board that is registered clears the field, so one that goes late does not
        // unregister its successor.
        if (inst == this) inst = null;
    }

    /// <summary>In one line; a longer one is smaller.</summary>
    private void Write(Text3D label, string text, float width)
    {
        (label.Text, label.Size) = (text, titleSize);
        // The width is measured at the full titleSize, set just before, so shrinking does not add
        // up from text to text. A text 5 wide in a room of 4 at size 10 ends at size 8.
        if (label.Bounds.X is var wide && wide > width) label.Size *= width / wide;
        label.Material.Color = textColor.WithAlpha(textColor.A * alpha);
    }

    public static void OnFadeOutComplete()
    {
        if (!inst.Exists()) return;
        // A chance in percent; from 100 on nothing is drawn. CheckInitAfterGPTM comes last and is
        // asked only when all the other conditions hold.
        float chance = AdsService.GetPlTypBrandAdProb();
        if (UserSettings.Ads && bEnabled && !AnalyticsService.IsMemoryLow() && (chance >= 100 || Util.IsEventProbable(chance))
            && AdsService.CheckInitAfterGPTM("BrandAd")) inst.TryShowNativeAd();
        else inst.HideNativeAd();
    }

    /// <summary>With adverts off there is no board, only the arrows behind it.</summary>
    private void HideNativeAd()
    {
        Node.SetActive(UserSettings.Ads);
        if (bShowLogos) goLogos.SetActive(true);
        goNativeAd.SetActive(false);
    }

    private void TryShowNativeAd()
    {
        var next = NativeAdManager.inst.GetFullyLoadedUnshownAd(false);
        // The same card again keeps its painted pictures; going on would destroy and paint them
        // anew.
        if (next is not null && next == nativeAd) return;
        // Must run before nativeAd is replaced, as it takes the callback off whatever card that
        // field holds.
        Forget();
        if (next is null)
        {
            HideNativeAd();
            return;
        }
        nativeAd = next;
        next.OnDisposedCallback += OnNativeAdDisposing;
        next.CacheTextures(true);
        Node.SetActive(true);
        goLogos.SetActive(false);
        goNativeAd.SetActive(true);
        // A card without a large picture repeats its icon there.
        SetImage(texCover, next.adUnit.imageURL == next.adUnit.iconURL ? null : next.GetCoverTex(), initTexCoverScale);
        // The icon takes its part of the line.
        bool beside = SetImage(texIcon, next.GetIconTex(), initTexIconScale);
        // The board shows only what SetImage has painted, so the cached textures may go now, but
        // not before both pictures were set.
        next.ClearCachedTextures();
        // Beside an icon the title moves away from it by 0.26 of their distance and keeps 0.74 of
        // the width: with the title at x 0 and the icon at x -2 it goes to 0.52. Without an icon
        // it returns to its first place and full width.
        lblTitle.Node.LocalPosition = titlePlace + (beside ? (titlePlace - texIcon.Node.LocalPosition) * (1 - BesideIcon) : default);
        Write(lblTitle, UtilExt.LocAjustForLiveText(next.adUnit.title), titleWidth * (beside ? BesideIcon : 1));
    }

    /// <summary>
    /// Shows the texture fitted into the room, or switches the node off and returns false when
    /// there is none. The room must be the template's scale, not the node's present one, which
    /// still has the proportions of the last picture.
    /// </summary>
    private bool SetImage(MeshRenderer on, Texture? texture, Vector3 room)
    {
        on.Node.SetActive(texture is not null);
        if (texture is null) return false;
        var painted = UtilExt.Painted(texture);
        // The board owns the painted texture from here on; Forget destroys it.
        pictures.Add(painted);
        var (w, h) = (room.X, room.Y);
        Util.FitInRectangle(texture.Width, texture.Height, ref w, ref h, false);
        on.Node.LocalScale = new Vector3(w, h, 1);
        on.Material.Texture = painted;
        return true;
    }

    /// <summary>
    /// Lets go of the card without disposing of it and destroys the painted pictures. The materials
    /// are emptied as well, so that none keeps a destroyed texture. It also works when there is no
    /// card.
    /// </summary>
    private void Forget()
    {
        if (nativeAd is { } shown) shown.OnDisposedCallback -= OnNativeAdDisposing;
        nativeAd = null;
        foreach (var picture in pictures) picture.Destroy();
        pictures.Clear();
        (texIcon.Material.Texture, texCover.Material.Texture) = (null, null);
    }

    /// <summary>Nothing on the board changes during a kick.</summary>
    private void OnNativeAdDisposing()
    {
        // Cleared at once, so HasMore no longer offers a link from a card that is going. The
        // painted pictures stay visible until HideIfEmpty runs.
        nativeAd = null;
        HUDFPS.ExecuteInNonPerformanceCriticalSection(HideIfEmpty);
    }

    private void HideIfEmpty()
    {
        // By the time this runs the board may be destroyed, or a new card may have come, whose
        // pictures must not be taken away.
        if (!this.Exists() || nativeAd is not null) return;
        Forget();
        HideNativeAd();
    }

    /// <summary>The card on show leads somewhere.</summary>
    public static bool HasMore() => inst.Exists() && inst.nativeAd?.HasLink() == true && inst.Node.ActiveInTree;

    /// <param name="from">Where the player comes back to.</param>
    public static void OnBtnMore(BaseScreen? from)
    {
        // Only a plain false from the game stops the button; an unset delegate yields null and
        // lets it through. HasMore also makes sure that inst and nativeAd are there for the call
        // below.
        if (funShouldProcessBtnMore?.Invoke() == false || !HasMore()) return;
        UIBrandNativeScreen.LoadAndShow(from, inst!.nativeAd!);
        SoundList.PlaySoundButtonClick();
    }
}
