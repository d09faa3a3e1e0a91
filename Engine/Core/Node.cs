namespace DuridaRuvir;

/// <summary>
/// A node of the scene tree: name, tag, layer, ordered children, local pose and components.
/// A new node is detached: nothing on it wakes until it is given a parent that is live, or is put into a scene.
/// So a template can be built with its fields set before the first hook runs.
/// </summary>
public sealed partial class Node : EngineObject
{
    private static readonly List<Node> NoChildren = [];
    private static readonly List<Component> NoComponents = [];

    private List<Node> _children = NoChildren;
    private List<Component> _components = NoComponents;
    private bool _activeSelf = true;

    public Node(string name = "Node") => Name = name;

    /// <summary>A new child of <paramref name="parent"/>.</summary>
    public Node(string name, Node parent) : this(name) => Parent = parent;

    public string Name
    {
        get => field;
        set
        {
            field = value;
            if (_parent is not null) _parent.ChildVersion++;
        }
    }

    public string Tag { get; set; } = "";
    /// <summary>Layer number, see <see cref="Layers"/>. Set for one node; <see cref="SetLayerBelow"/> sets a whole tree.</summary>
    public int Layer { get; set; }

    /// <summary>The scene whose tree the node belongs to; null while detached.</summary>
    public Scene? Scene => _parent is null ? _scene : Root._scene;
    internal Scene? _scene;

    /// <summary>The node is part of a loaded scene (active or not).</summary>
    public bool IsLive { get; internal set; }

    /// <summary>Goes up whenever a child comes, goes, changes its place or name, or is switched on or off.</summary>
    internal int ChildVersion { get; private set; }

    public ListView<Node> Children => new(_children);
    public int ChildCount => _children.Count;
    public Node Child(int index) => _children[index];
    public ListView<Component> Components => new(_components);

    public Node Root
    {
        get
        {
            var n = this;
            while (n._parent is not null) n = n._parent;
            return n;
        }
    }

    // ---- parent

    private Node? _parent;

    /// <summary>
    /// Setting it keeps the local pose. Entering a live tree wakes what is active; leaving one ends routines like a deactivation.
    /// </summary>
    public Node? Parent
    {
        get => _parent;
        set => SetParent(value, keepWorldPose: false);
    }

    public void SetParent(Node? parent, bool keepWorldPose)
    {
        if (ReferenceEquals(parent, _parent) || IsDestroyed) return;
        for (var p = parent; p is not null; p = p._parent)
            if (ReferenceEquals(p, this)) throw new ArgumentException($"'{Name}' cannot become its own descendant");
        var (position, rotation, scale) = keepWorldPose ? (Position, Rotation, LossyScale) : default;

        RemoveFromParent();
        _parent = parent;
        if (parent is not null)
        {
            if (ReferenceEquals(parent._children, NoChildren)) parent._children = new List<Node>(4);
            parent._children.Add(this);
            parent.ChildVersion++;
        }
        MarkPoseDirty();
        if (keepWorldPose)
        {
            (Position, Rotation) = (position, rotation);
            var above = parent?.LossyScale ?? Vector3.One;
            if (above.X != 0 && above.Y != 0 && above.Z != 0) LocalScale = scale / above;
        }

        bool live = parent is { IsLive: true };
        if (live || IsLive) World.ApplyTree(this, live);
    }

    public int SiblingIndex
    {
        get => _parent is null ? 0 : _parent._children.IndexOf(this);
        set
        {
            if (_parent is null) return;
            _parent._children.Remove(this);
            _parent._children.Insert(Math.Clamp(value, 0, _parent._children.Count), this);
            _parent.ChildVersion++;
        }
    }

    /// <summary>Builds a child in place: <c>root.Add("Ball", n => ...)</c>; its hooks run after <paramref name="build"/>.</summary>
    public Node Add(string name, Action<Node>? build = null)
    {
        var n = new Node(name) { Layer = Layer };
        build?.Invoke(n);
        n.Parent = this;
        return n;
    }

    // ---- active

    /// <summary>The node's own switch.</summary>
    public bool ActiveSelf => _activeSelf;

    /// <summary>The node and everything above it are switched on and it is part of a scene.</summary>
    public bool ActiveInTree { get; internal set; }

    public void SetActive(bool active)
    {
        if (_activeSelf == active || IsDestroyed) return;
        _activeSelf = active;
        if (_parent is not null) _parent.ChildVersion++;
        if (IsLive) World.ApplyTree(this, true);
    }

    // ---- components

    /// <summary>Adds a component; <paramref name="init"/> sets its fields before its wake hook runs.</summary>
    public T Add<T>(Action<T>? init = null) where T : Component, new()
    {
        var c = new T { Node = this };
        init?.Invoke(c);
        return Add(c);
    }

    /// <summary>Adds a component whose members were set by name: <c>Add(new TweenAlpha { From = 0, To = 1 })</c>.</summary>
    public T Add<T>(T made) where T : Component
    {
        made.Node = this;
        Attach(made);
        return made;
    }

    private void Attach(Component c)
    {
        if (ReferenceEquals(_components, NoComponents)) _components = new List<Component>(2);
        _components.Add(c);
        c.Hooks = HookList.KindsOf(c.GetType());
        if (ActiveInTree) World.Activate(c);
    }

    internal void Detach(Component c) => _components.Remove(c);

    /// <summary>Counts for a search of what is active; above a detached node nothing is known.</summary>
    private bool IsOn => IsLive ? ActiveInTree : _activeSelf;

    /// <summary>First component of that type (or interface) on this node.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var c in _components)
            if (c is T t && !c.IsDestroyed) return t;
        return null;
    }

    /// <summary>The component, which must be there.</summary>
    public T Need<T>() where T : class => Get<T>() ?? throw new InvalidOperationException($"'{Path}' has no {typeof(T).Name}");

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>First match on this node or above it.</summary>
    public T? GetAbove<T>(bool includeInactive = false) where T : class
    {
        for (var n = this; n is not null; n = n._parent)
            if ((includeInactive || n.IsOn) && n.Get<T>() is { } t) return t;
        return null;
    }

    /// <summary>First match on this node or below it, depth first.</summary>
    public T? GetBelow<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsOn) return null;
        if (Get<T>() is { } own) return own;
        foreach (var c in _children)
            if (c.GetBelow<T>(includeInactive) is { } t) return t;
        return null;
    }

    /// <summary>All matches on this node and below it, depth first, appended to <paramref name="into"/>.</summary>
    public void GetAllBelow<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsOn) return;
        foreach (var c in _components)
            if (c is T t && !c.IsDestroyed) into.Add(t);
        foreach (var n in _children) n.GetAllBelow(into, includeInactive);
    }

    public List<T> GetAllBelow<T>(bool includeInactive = false) where T : class
    {
        var list = new List<T>();
        GetAllBelow(list, includeInactive);
        return list;
    }

    // ---- finding

    /// <summary>A node below this one by slash path ("Players/striker"), inactive ones included.</summary>
    public Node? Find(string path) => Find(path.AsSpan());

    internal Node? Find(ReadOnlySpan<char> path)
    {
        var n = this;
        foreach (var range in path.Split('/'))
        {
            var part = path[range];
            if (part.Length == 0) continue;
            Node? next = null;
            foreach (var c in n._children)
                if (part.SequenceEqual(c.Name)) { next = c; break; }
            if (next is null) return null;
            n = next;
        }
        return n;
    }

    /// <summary>First node of that name at any depth below this one.</summary>
    public Node? FindDeep(string name)
    {
        foreach (var c in _children)
        {
            if (c.Name == name) return c;
            if (c.FindDeep(name) is { } n) return n;
        }
        return null;
    }

    /// <summary>The n-th node above this one: 1 is the parent.</summary>
    public Node? Ancestor(int n)
    {
        var a = this;
        while (n-- > 0 && a is not null) a = a._parent;
        return a;
    }

    /// <summary>"/Game/Players/striker".</summary>
    public string Path => _parent is null ? "/" + Name : _parent.Path + "/" + Name;

    public void SetLayerBelow(int layer)
    {
        Layer = layer;
        foreach (var c in _children) c.SetLayerBelow(layer);
    }

    // ---- messages

    /// <summary>Calls the method of that name on every component of this node that has it; nobody need answer.</summary>
    public void Send(string method, object? argument = null) => Messages.Send(this, method, argument);

    /// <summary>The same for this node and all active ones below it.</summary>
    public void Broadcast(string method, object? argument = null) => Messages.Broadcast(this, method, argument);

    // ---- life

    /// <summary>Destroys the node and all below it at the end of the frame; it is switched off visibly only then.</summary>
    public void Destroy() => World.DestroyAtFrameEnd(this);

    public void DestroyNow() => World.DestroyNow(this);

    internal void RemoveFromParent()
    {
        if (_parent is not null)
        {
            _parent._children.Remove(this);
            _parent.ChildVersion++;
        }
        else _scene?.RemoveRoot(this);
        _parent = null;
        _scene = null;
    }

    public override string ToString() => Path;
}
