namespace DuridaRuvir;

// Searches and small changes of the scene tree.
public static partial class Util
{
    /// <summary>How much loading beside the frames presses: 0 low, 1 below normal, 2 normal, 4 high.</summary>
    public static int GetBackgroundThreadPriority() => Scenes.BackgroundPriority;
    public static void SetBackgroundThreadPriority(int priority) => Scenes.BackgroundPriority = priority;

    /// <summary>The direct children first, then each child's own tree in order.</summary>
    public static T? GetComponentInDescendents<T>(Node trans) where T : class
    {
        foreach (var c in trans.Children)
            if (c.Get<T>() is { } t) return t;
        foreach (var c in trans.Children)
            if (GetComponentInDescendents<T>(c) is { } t) return t;
        return null;
    }

    public static T? GetComponentInMeOrDescendents<T>(Node trans) where T : class => trans.Get<T>() ?? GetComponentInDescendents<T>(trans);

    /// <summary>The nearest above; the node itself does not count.</summary>
    public static T? GetComponentInParent<T>(Node trans) where T : class
    {
        for (var n = trans.Parent; n is not null; n = n.Parent)
            if (n.Get<T>() is { } t) return t;
        return null;
    }

    public static T? GetComponentInParent<T>(Component mb) where T : class => GetComponentInParent<T>(mb.Node);
    public static T? GetComponentInMeOrParent<T>(Node trans) where T : class => trans.Get<T>() ?? GetComponentInParent<T>(trans);

    /// <summary>The node and its siblings, then the parent and its siblings, and so on; never the root.</summary>
    public static T? GetComponentInUpTree<T>(Node trans) where T : class
    {
        for (var above = trans.Parent; above is not null; above = above.Parent)
            foreach (var c in above.Children)
                if (c.Get<T>() is { } t) return t;
        return null;
    }

    /// <summary>
    /// Fills the list with every match, parents before children; switched-off and ignored nodes are left out with all below them.
    /// </summary>
    public static void GetComponentsInChildren<T>(Node trans, [NotNull] ref List<T>? lstResult, bool bIncludeInactive,
        IReadOnlyList<Node>? transToIgnore = null) where T : class
    {
        if (lstResult is null) lstResult = [];
        else lstResult.Clear();
        Collect(trans, lstResult, bIncludeInactive, transToIgnore);
    }

    private static void Collect<T>(Node n, List<T> found, bool bIncludeInactive, IReadOnlyList<Node>? ignore) where T : class
    {
        if ((!bIncludeInactive && !n.ActiveSelf) || ignore?.Contains(n) == true) return;
        foreach (var c in n.Components)
            if (c is T t && !c.IsDestroyed) found.Add(t);
        foreach (var c in n.Children) Collect(c, found, bIncludeInactive, ignore);
    }

    public static void FindChildrenWithNames(Node t, IReadOnlyList<string> sNames, [NotNull] ref List<Node>? lstGOs)
    {
        lstGOs ??= [];
        foreach (var c in t.Children)
        {
            if (sNames.Contains(c.Name)) lstGOs.Add(c);
            FindChildrenWithNames(c, sNames, ref lstGOs);
        }
    }

    /// <summary>By "/Root/child/child" in all loaded scenes, switched-off nodes included.</summary>
    public static Node? FindGameObjectWithFullPath(string? fullPath) => fullPath is ['/', ..] ? Scenes.FindNode(fullPath) : null;

    // ---- places and layers

    public static void SetLocalPositionY(Component mb, float f) => mb.Node.LocalPosition = mb.Node.LocalPosition with { Y = f };

    public static void SetTransformToIdentity(Node trans)
    {
        trans.LocalPosition = Vector3.Zero;
        trans.LocalRotation = Quaternion.Identity;
        trans.LocalScale = Vector3.One;
    }

    /// <summary>Takes over the other's place, turn and size in the world and keeps its own parent.</summary>
    public static void MatchTransform(Node ofTrans, Node toTrans)
    {
        ofTrans.Position = toTrans.Position;
        ofTrans.Rotation = toTrans.Rotation;
        var above = ofTrans.Parent?.LossyScale ?? Vector3.One;
        var wanted = toTrans.LossyScale;
        ofTrans.LocalScale = new Vector3(Part(wanted.X, above.X), Part(wanted.Y, above.Y), Part(wanted.Z, above.Z));

        static float Part(float w, float a) => a == 0 ? 0 : w / a;
    }

    public static void SetLayer(Node go, int iLayer, bool bChildrenToo)
    {
        if (bChildrenToo) go.SetLayerBelow(iLayer);
        else go.Layer = iLayer;
    }

    /// <summary>For a picture that is only drawn from now on: the card's copy is enough.</summary>
    public static void MakeTex2DReadonly(Texture? texture) => texture.OrNull()?.MakeReadonly();

    /// <summary>The interface has cameras of its own: there is no layer of it on others that would have to stay.</summary>
    public static void KeepGUILayer(Camera cam) { }

    // ---- switching on and off; an absent object is ignored

    public static void SetActive(Node? go, bool active) => go.OrNull()?.SetActive(active);
    public static void SetActive(Component? c, bool active) => c.OrNull()?.Node.SetActive(active);
    public static void SetActiveParent(Node? t, bool active) => SetActive(t.OrNull()?.Parent, active);
    public static void SetActiveParent(Component? c, bool active) => SetActive(c.OrNull()?.Node.Parent, active);

    /// <summary>All but the one at <paramref name="iExcept"/>.</summary>
    public static void SetActive(IReadOnlyList<Node?>? lstGOs, bool bActive, int iExcept = -1)
    {
        for (int i = 0; i < lstGOs?.Count; i++)
            if (i != iExcept) SetActive(lstGOs[i], bActive);
    }

    public static void SetRendererEnableFlag(Node? go, bool enabled, bool searchChildren)
    {
        if (!go.Exists()) return;
        if (go.Get<Renderer>() is { } own) own.Enabled = enabled;
        if (!searchChildren) return;
        foreach (var r in go.GetAllBelow<Renderer>(includeInactive: true)) r.Enabled = enabled;
    }

    /// <summary>Makes an instance of a template at a place under the parent; null when there is no such template.</summary>
    public static Node? InstantiatePrefab(string path, Node? parent, Vector3 localPos, Vector3 localScale) =>
        Resources.Instantiate(path, parent, n =>
        {
            n.LocalPosition = localPos;
            n.LocalRotation = Quaternion.Identity;
            n.LocalScale = localScale;
        });

    // ---- routines

    public static void StopCoroutine(Component mb, ref Routine cor)
    {
        cor.Stop();
        cor = default;
    }

    public static void RestartCoroutine(Component mb, Func<Routine> func, ref Routine cor)
    {
        StopCoroutine(mb, ref cor);
        cor = mb.Run(func());
    }
}
