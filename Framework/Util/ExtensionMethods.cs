namespace DuridaRuvir;

public static class ExtensionMethods
{
    /// <summary>The list must not be empty.</summary>
    public static T PickRandom<T>(this IReadOnlyList<T> list) => list[Rng.Range(0, list.Count)];

    /// <summary>Every order is equally likely.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (int n = list.Count; n > 1;)
        {
            int k = Rng.Range(0, n--);
            (list[k], list[n]) = (list[n], list[k]);
        }
    }

    /// <summary>True when the key is there and its value is of the wanted type.</summary>
    public static bool TryGetValue<T>(this IDictionary<string, object> dictionary, string key, [MaybeNullWhen(false)] out T value)
    {
        if (dictionary.TryGetValue(key, out object? o) && o is T t)
        {
            value = t;
            return true;
        }
        value = default;
        return false;
    }

    /// <summary>First node of that name below this one, depth first; the node itself is not compared.</summary>
    public static Node? FindInChildren(this Node self, string name) => self.FindDeep(name);

    /// <summary>A child by name or slash path.</summary>
    public static Node? FindObject(this Node parent, string name) => parent.Find(name);
}
