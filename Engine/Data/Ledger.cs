namespace DuridaRuvir;

/// <summary>
/// A node of a kept document, and the direction in which its fields go. A class names each field that it keeps once, in its own
/// <c>Keep(Ledger l)</c>; that reads, writes and clears it, as to clear is to read an empty node: <c>Keep(Ledger.Empty)</c>.
/// <code>
/// l = l["Album"];
/// l.Keep("stickers", ref stickers);
/// l.Keep("page", ref page, otherwise: 1);
/// l.Keep("opened", ref opened);
/// </code>
/// Lines are read in their order and written in it. Writing changes no field, and takes no memory: a match is saved after every kick.
/// </summary>
public readonly struct Ledger
{
    private Ledger(Json node, bool reads) => (Node, Reads) = (node, reads);

    /// <summary>Fields take their values from the node; what it lacks becomes as in a new game.</summary>
    public static Ledger From(Json node) => new(node, true);
    /// <summary>Fields are put down in the node; what else it holds stays.</summary>
    public static Ledger To(Json node) => new(node, false);
    public static Ledger Empty => From(Json.NewObject());

    /// <summary>Missing while reading where nothing was kept.</summary>
    public Json Node { get; }
    public bool Reads { get; }

    /// <summary>The node below, made when it is written to.</summary>
    public Ledger this[string key] => new(Reads ? Node[key] : Node.ObjectAt(key), Reads);

    /// <summary>For a table whose rows come and go: what is not among them any more leaves the node.</summary>
    public void KeepOnly<T>(Dictionary<string, T> rows)
    {
        for (int i = Node.Count - 1; i >= 0; i--)
            if (!rows.ContainsKey(Node.Keys[i])) Node.RemoveAt(i);
    }

    public void Keep(string key, ref int field, int otherwise = 0)
    {
        if (Reads) field = Kept(key) is { } v ? v.AsInt : otherwise;
        else Node.Put(key, field);
    }

    public void Keep(string key, ref float field, float otherwise = 0)
    {
        if (Reads) field = Kept(key) is { } v ? v.AsFloat : otherwise;
        else Node.Put(key, float.IsFinite(field) ? field : 0);
    }

    public void Keep(string key, ref double field, double otherwise = 0)
    {
        if (Reads) field = Kept(key) is { } v ? v.AsDouble : otherwise;
        else Node.Put(key, double.IsFinite(field) ? field : 0);
    }

    public void Keep(string key, ref bool field, bool otherwise = false)
    {
        if (Reads) field = Kept(key) is { } v ? v.AsBool : otherwise;
        else Node.Put(key, field ? "true" : "false", isText: false);
    }

    public void Keep(string key, ref string field, string otherwise = "")
    {
        if (Reads) field = Kept(key) is { } v ? v.AsText : otherwise;
        else Put(key, field);
    }

    /// <summary>Puts a text down that has no string yet; whoever reads asks the node.</summary>
    public void Put(string key, ReadOnlySpan<char> text) => Node.Put(key, text, isText: true);

    public void Put(string key, long number) => Node.Put(key, number);

    /// <summary>For what is no plain field and seldom saved: a whole node, a value with an older form.</summary>
    /// <param name="read">Gets a missing value where nothing was kept.</param>
    public void Keep(string key, Json value, Action<Json> read)
    {
        if (Reads) read(Node[key]);
        else Node[key] = value;
    }

    /// <summary>A list or null in the place of a value is as good as nothing.</summary>
    private Json? Kept(string key) => Node[key] is { IsValue: true } v ? v : null;
}
