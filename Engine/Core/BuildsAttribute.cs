using System.Reflection;

namespace DuridaRuvir;

/// <summary>Marks a static method that builds what is found by its name.</summary>
public abstract class BuildsAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>
    /// A static property of the method's class, which lists texts:
    /// the method builds one for each, and its name is this one with the text after it.
    /// </summary>
    public string? Each { get; init; }

    internal IEnumerable<string> Names(MethodInfo method)
    {
        if (Each is null) return [name];
        var list = method.DeclaringType!.GetProperty(Each, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!;
        return ((IEnumerable<string>)list.GetValue(null)!).Select(end => name + end);
    }
}
