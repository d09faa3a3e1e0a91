namespace DuridaRuvir;

// Frame rate, quality and the size of things on the screen.
public static partial class UtilExt
{
    private const int SavingFPS = 30;

    public static int GetFPSSet() => Time.TargetFrameRate;

    public static void SetFPS(int fps)
    {
        if (Time.TargetFrameRate != fps) Time.TargetFrameRate = fps;
    }

    /// <summary>The display's rate, or a whole part of it that is no more than 60.</summary>
    public static int GetFullFPS()
    {
        int rate = Platform.Device.RefreshRate;
        if (rate is > 80 and < 100) return 90;
        int part = rate;
        for (int by = 2; part > 60; by++) part = rate / by;
        return part;
    }

    /// <summary>While something moves fast.</summary>
    public static void SetFullFPS()
    {
        SetFPS(GetFullFPS());
        HUDFPS.inst.OrNull()?.OnActionPhaseStart();
    }

    public static void SetMediumFPS()
    {
        SetFPS(UserSettings.PowerSaver ? SavingFPS : GetFullFPS());
        HUDFPS.inst.OrNull()?.OnActionPhaseStop();
    }

    /// <summary>A change of quality overwrites shadows and smoothing, so the player's own choices follow.</summary>
    public static void SetGraphicsQuality(int indx)
    {
        if (indx >= 0 && indx < Quality.Names.Length) Quality.Level = indx;
        UserSettings.UpdateShadowSetting();
        UserSettings.UpdateAntiAliasSetting();
    }

    /// <summary>
    /// The box around the visible widgets and meshes of a tree, in the world or in the node's own space; empty without any.
    /// </summary>
    public static (Vector3 Center, Vector3 Extents) GetBoundsFast(Node go, bool bWorldSpace)
    {
        Vector3 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        foreach (var r in go.GetAllBelow<MeshRenderer>())
            if (r.Enabled && r.Mesh is { } mesh) Add(r.Node, mesh.Bounds.Min, mesh.Bounds.Max);
        foreach (var w in go.GetAllBelow<Widget>())
            if (w.Enabled && w.Node.Tag != IgnoreBoundsTag)
                Add(w.Node, new Vector3(w.LocalRect.X, w.LocalRect.Y, 0), new Vector3(w.LocalRect.Right, w.LocalRect.Top, 0));
        return min.X > max.X ? default : ((min + max) / 2, (max - min) / 2);

        void Add(Node n, Vector3 a, Vector3 b)
        {
            for (int corner = 0; corner < 8; corner++)
            {
                var p = n.TransformPoint(new Vector3((corner & 1) == 0 ? a.X : b.X, (corner & 2) == 0 ? a.Y : b.Y,
                    (corner & 4) == 0 ? a.Z : b.Z));
                if (!bWorldSpace) p = go.InverseTransformPoint(p);
                min = Vector3.Min(min, p);
                max = Vector3.Max(max, p);
            }
        }
    }

    /// <summary>Tag of widgets that do not count for the size of what they belong to.</summary>
    public const string IgnoreBoundsTag = "IgnoreBounds";

    /// <summary>A hidden screen gives up what it draws by itself.</summary>
    public static void PanelDisabled(Node go) { }
}
