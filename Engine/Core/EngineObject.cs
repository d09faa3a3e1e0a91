namespace DuridaRuvir;

/// <summary>
/// Anything the engine can destroy. A reference to a destroyed object tests as absent with <see cref="EngineObjectExtensions.Exists"/>.
/// </summary>
public abstract class EngineObject
{
    /// <summary>True from the moment the object was destroyed.</summary>
    public bool IsDestroyed { get; internal set; }
}

public static class EngineObjectExtensions
{
    /// <summary>Whether the reference is set and its object not destroyed. The only right way to ask.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? o) => o is not null && !o.IsDestroyed;

    /// <summary>The reference itself, or null when its object was destroyed: for use with ?. and ??.</summary>
    public static T? OrNull<T>(this T? o) where T : EngineObject => o is not null && !o.IsDestroyed ? o : null;
}
