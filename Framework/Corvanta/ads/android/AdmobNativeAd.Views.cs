/*
 * Lays the network's views over the game's card and takes them away again. Show clears what this
 * advert had on the screen, takes a view from the pools for each rectangle that is not empty, adds
 * it to the activity's content and registers the parts with the NativeAdView before it binds the
 * advert. ClearViews, which Destroy uses too, removes the views and frees them. The pools are
 * shared by all adverts and have no lock, so they rely on the UI thread alone touching them.
 */
namespace DuridaRuvir;

// The network counts an advert only in views of its own: they lie unseen over the game's card. All of it runs on the system's UI thread.
public sealed partial class AdmobNativeAd
{
    private const string View = "android/view/View", NativeViews = "com/google/android/gms/ads/nativead/";

    private static readonly Dictionary<string, List<ViewData>> dicViews = [];

    private ViewData? nativeAdView, ctaView, iconView, mediaView, headlineView, bodyView;

    /// <summary>
    /// Loaders and views outlive a single advert in static pools, so they are built with the
    /// application's context, which would not hold on to an activity.
    /// </summary>
    private object Context => java.Call(java.Activity, "getApplicationContext")!;
    private object Content => java.Call(java.Activity, "findViewById", java.Read(java.Find("android.R$id"), "content"))!;

    /// <summary>One view of the system, used again and again.</summary>
    private sealed class ViewData(IJavaBridge java, string typeName, object context)
    {
        private static int VIEW_VISIBLE = int.MinValue, VIEW_GONE;

        public readonly object view = java.Create(typeName, context);
        public bool bInUse { get; private set; }
        /// <summary>
        /// Where the view was last put. An empty rectangle does not get past GetUnusedView, so the
        /// first Show differs from the default and sets the size.
        /// </summary>
        private Rect rect;

        public void Show(Rect at)
        {
            bInUse = true;
            SetViewVisibility(true);
            if (at == rect) return;
            rect = at;
            java.Call(view, "setX", at.X);
            java.Call(view, "setY", at.Y);
            int width = (int)at.Width, height = (int)at.Height;
            // A view that was not yet in a parent has no layout parameters. They must be there
            // before Take calls addView, which would otherwise fill in its own.
            if (java.Call(view, "getLayoutParams") is { } layout)
            {
                java.Write(layout, "width", width);
                java.Write(layout, "height", height);
            }
            else java.Call(view, "setLayoutParams", java.Create("android/view/ViewGroup$LayoutParams", width, height));
        }

        public void HideAndRemoveFrom(object parent)
        {
            bInUse = false;
            SetViewVisibility(false);
            // A view with a parent cannot be added again: addView would throw when the pool hands
            // it out next.
            java.Call(parent, "removeView", view);
        }

        private void SetViewVisibility(bool visible)
        {
            if (VIEW_VISIBLE == int.MinValue)
            {
                var type = java.Find(View);
                // VIEW_VISIBLE is the marker for both and is therefore read last.
                VIEW_GONE = Convert.ToInt32(java.Read(type, "GONE"), CultureInfo.InvariantCulture);
                VIEW_VISIBLE = Convert.ToInt32(java.Read(type, "VISIBLE"), CultureInfo.InvariantCulture);
            }
            java.Call(view, "setVisibility", visible ? VIEW_VISIBLE : VIEW_GONE);
        }
    }

    /// <summary>Each rectangle in pixels from the upper left corner; an empty one for what the card does not have.</summary>
    public void Show(Rect nativeAdViewRect, Rect ctaViewRect, Rect iconViewRect, Rect mediaViewRect, Rect headlineViewRect,
        Rect bodyViewRect)
    {
        // Taken now, because Destroy may empty the field before the UI thread gets to run this.
        var ad = nativeAd;
        LoadingIndicator.Show();
        TimerService.m_Instance.ExecuteOnNextUpdate(LoadingIndicator.Hide);
        java.RunOnUiThread(() =>
        {
            try
            {
                // Comes first so that the views of the last showing are free again for the calls
                // of Take below.
                ClearViews();
                if (ad is null) return;
                var (context, content) = (Context, Content);
                // Added before the parts, so that they lie above it.
                nativeAdView = Take(nativeAdViewRect, NativeViews + "NativeAdView");
                ctaView = Take(ctaViewRect, View);
                iconView = Take(iconViewRect, "android/widget/ImageView");
                mediaView = Take(mediaViewRect, NativeViews + "MediaView");
                headlineView = Take(headlineViewRect, View);
                bodyView = Take(bodyViewRect, View);
                if (nativeAdView is not { } all) return;
                foreach (var (part, setter) in ((ViewData?, string)[])[(ctaView, "setCallToActionView"), (iconView, "setIconView"),
                    (mediaView, "setMediaView"), (headlineView, "setHeadlineView"), (bodyView, "setBodyView")])
                    if (part is not null) java.Call(all.view, setter, part.view);
                // Binding comes after the setters, as the network's view looks at the parts
                // registered by then.
                java.Call(all.view, "setNativeAd", ad);
                if (iconView is null) return;
                if (java.Call(ad, "getIcon") is { } icon && java.Call(icon, "getDrawable") is { } drawable)
                    java.Call(iconView.view, "setImageDrawable", drawable);
                else
                {
                    // When the game loads the pictures, the network gives addresses and no
                    // drawable. The view goes back to the pool, and the field is emptied so that
                    // ClearViews does not free it a second time, when another advert may hold it.
                    iconView.HideAndRemoveFrom(content);
                    iconView = null;
                }

                ViewData? Take(Rect at, string typeName)
                {
                    if (GetUnusedView(at, typeName, context) is not { } taken) return null;
                    // Marks the view as used at once. The button, the headline and the body share
                    // one type, and without this they would all get the same view.
                    taken.Show(at);
                    java.Call(content, "addView", taken.view);
                    return taken;
                }
            }
            catch (Exception e) { Log.Error(e.ToString()); }
        });
    }

    private ViewData? GetUnusedView(Rect rect, string typeName, object context)
    {
        // Empty means all zeros: a rectangle without size but with a position still gets a view.
        if (rect == default) return null;
        if (!dicViews.TryGetValue(typeName, out var pool)) dicViews[typeName] = pool = [];
        var view = pool.Find(static v => !v.bInUse);
        if (view is null) pool.Add(view = new(java, typeName, context));
        return view;
    }

    private void ClearViews()
    {
        try
        {
            ViewData?[] views = [ctaView, iconView, mediaView, headlineView, bodyView, nativeAdView];
            // An advert that was not shown is destroyed without a call to the system here.
            if (Array.TrueForAll(views, static v => v is null)) return;
            var (content, all) = (Content, nativeAdView);
            foreach (var view in views) view?.HideAndRemoveFrom(content);
            // Empties the network's view, so that the next advert to get it from the pool starts
            // without the children of this one.
            if (all is not null) java.Call(all.view, "removeAllViews");
        }
        catch (Exception e) { Log.Error(e.ToString()); }
        finally { nativeAdView = ctaView = iconView = mediaView = headlineView = bodyView = null; }
    }
}
