namespace DuridaRuvir;

// How a card looks on a screen: a white one of the kit, its large picture above the words where the place has room for it.
public sealed partial class NativeAdView
{
    private const float Edge = 16, Side = 56, ButtonWidth = 168, ButtonHeight = 48, ChoicesWidth = 200;
    /// <summary>Up to this a large picture is most likely a pixel that counts visits.</summary>
    private const int SmallestCover = 15;

    private Label lblTitle = null!, lblBody = null!, lblCallToAction = null!, lblAdChoicesText = null!;
    private Button btnCallToAction = null!;
    private Picture texIcon = null!, texAdChocesIcon = null!;
    private Picture? texCover;
    private Node adChoices = null!, line = null!;
    /// <summary>Decoded for this place; others belong to the card.</summary>
    private readonly List<Texture> own = [];

    /// <summary>Lays out a place. It is not seen until a card comes.</summary>
    /// <param name="key">The name by which the settings know it.</param>
    /// <param name="coverHeight">Room for a large picture; 0 for none.</param>
    public static NativeAdView LayOut(Node at, string key, float w, float coverHeight = 0, bool isStatic = true)
    {
        float foot = coverHeight > 0 ? coverHeight + 2 * Edge : Edge;
        var card = at.Card(w, foot + Side + Edge);
        card.Name = key;
        // It lies on white cards as well as on the dark of a page.
        card.Need<Box>().Color = Palette.Mist;
        var v = new NativeAdView { key = key, bIsStatic = isStatic };
        if (coverHeight > 0) v.texCover = Photo(card, Edge, Edge, w - 2 * Edge, coverHeight);
        v.line = card.Group("Line").At(0, foot);
        v.texIcon = Photo(v.line, Edge, 0, Side, Side);
        v.lblTitle = v.line.Heading("", 19).Aligned(TextAlign.Left, w).At(Edge, 2);
        v.lblBody = v.line.Text("", 17, color: Palette.Slate).Aligned(TextAlign.Left, w).At(Edge, 30);
        v.btnCallToAction = v.line.Button(ButtonKind.Blue, "", null, nameof(OnBtnCallToAction), ButtonWidth, ButtonHeight, 18)
            .Named("CTA").At(w - Edge - ButtonWidth, 4);
        v.lblCallToAction = v.btnCallToAction.Content().Heading("", 18);
        v.adChoices = card.Group("AdChoices").At(w - ChoicesWidth, -26);
        v.texAdChocesIcon = Photo(v.adChoices, ChoicesWidth - 20, 2, 18, 18);
        v.lblAdChoicesText = v.adChoices.Text("", 17, color: Palette.Slate).Aligned(TextAlign.Right, ChoicesWidth - 26);
        v.adChoices.Add<Button>(b => (b.Pivot, b.Width, b.Height, b.Message) = (Pivot.TopLeft, ChoicesWidth, 22, nameof(OnBtnAdChoices)));
        return card.Add(v);
    }

    /// <summary>At the end of a list, of which less is seen while a card stands there.</summary>
    public static NativeAdView AtFoot<T>(ItemList<T> list, string key, float w) where T : class
    {
        var made = LayOut(list.Node.Parent!, key, w);
        list.Foot = made.Node.Need<Widget>();
        return made;
    }

    private static Picture Photo(Node at, float x, float y, float w, float h)
    {
        var p = at.Photo(w, h, radius: 6);
        p.Pivot = Pivot.Center;
        p.Node.Add<Room>(r => r.Size = new(w, h));
        return p.At(x + w / 2, y + h / 2);
    }

    /// <summary>What a picture may fill.</summary>
    private sealed class Room : Component
    {
        public Vector2 Size;
    }

    private void PopulateUIText(BaseNativeAd ad)
    {
        ref var unit = ref ad.adUnit;
        lblTitle.Text = UtilExt.LocAjustForLiveText(unit.title);
        lblBody.Text = UtilExt.LocAjustForLiveText(unit.body);
        var action = unit.cta.StartsWith("IAP:", StringComparison.Ordinal) && IAPPackService.Get() is { } shop
            && shop.GetIAPPackByID(shop.GetFullPackID(unit.cta[4..])) is { } pack
            ? pack.PriceStringLocalized : UtilExt.LocAjustForLiveText(unit.cta);
        lblCallToAction.Text = action;
        btnCallToAction.Node.SetActive(action.Length > 0 && ad.HasLink());
        adChoices.SetActive(unit.adChoicesText.Length > 0 || ad.GetChoicesTex() is not null);
        lblAdChoicesText.Text = UtilExt.LocAjustForLiveText(unit.adChoicesText);
    }

    /// <summary>The words take the room that picture and button leave.</summary>
    private void PlaceWords()
    {
        float left = texIcon.Texture is null ? Edge : 2 * Edge + Side,
            right = btnCallToAction.Node.ActiveSelf ? 2 * Edge + ButtonWidth : Edge;
        foreach (var words in (Label[])[lblTitle, lblBody])
        {
            words.Node.LocalPosition = words.Node.LocalPosition with { X = left };
            words.Width = Node.Need<Box>().Width - left - right;
        }
    }

    /// <summary>Where there is room for a large picture, the card is as high as the one that came, and in the middle.</summary>
    private void FitCover()
    {
        if (texCover is null) return;
        float high = texCover.Texture is null ? 0 : texCover.Height + Edge;
        texCover.Node.LocalPosition = texCover.Node.LocalPosition with { Y = -Edge - texCover.Height / 2 };
        line.At(0, Edge + high);
        var card = Node.Need<Box>();
        card.Height = Edge + high + Side + Edge;
        Node.LocalPosition = Node.LocalPosition with { Y = (card.Height - 720) / 2 };
    }

    private void LoadTexture(Picture? on, WebRequest? www, Texture? texture)
    {
        if (on is null) return;
        try
        {
            var room = on.Node.Need<Room>().Size;
            if (texture is null && www?.Answer is { Ok: true } answer)
            {
                int bytes = answer.Body.Length;
                if (bytes / 1024 > IMAGE_MAX_KBYTES)
                {
                    Warn("TexFileTooBig", Util.Format("{0} Bytes. {1}", bytes, www.Url), "NATB");
                    return;
                }
                if (UtilExt.GetTextureFromWebReq(www, out _) is not { } decoded) return;
                if (on == texCover && Math.Max(decoded.Width, decoded.Height) <= SmallestCover)
                    Warn("CoverImgTooSmall", Util.Format("{0}x{1} {2}", decoded.Width, decoded.Height, www.Url), "NATS");
                float scale = Math.Max(1, Screen.Scale);
                own.Add(texture = UtilExt.FitTextureInRectangle(decoded, room.X * scale, room.Y * scale, true));
            }
            on.Texture = texture;
            on.Node.SetActive(texture is not null);
            if (texture is null) return;
            var (w, h) = (room.X, room.Y);
            Util.FitInRectangle(texture.Width, texture.Height, ref w, ref h, false);
            (on.Width, on.Height) = (w, h);
        }
        catch (Exception e) { UtilExt.GA_LogException(e, false); }
    }

    private static void Warn(string action, string label, string code) =>
        UtilExt.GA_LogEvent("warning_NativeAd", action, label, evCode: code);

    private void ClearTextures()
    {
        foreach (var picture in (Picture?[])[texIcon, texCover, texAdChocesIcon])
            if (picture.Exists()) picture.Texture = null;
        foreach (var texture in own) texture.Destroy();
        own.Clear();
    }
}
