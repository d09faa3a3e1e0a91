namespace DuridaRuvir;

/// <summary>
/// The way to a phone's own classes. Objects and classes go by handles; texts, numbers and truths as they are, whole numbers as int or
/// long. Everything may be called on any thread, and raises what the other side raises.
/// </summary>
public interface IJavaBridge
{
    /// <summary>The window of the game.</summary>
    object Activity { get; }
    object Find(string className);
    object Create(string className, params object?[] arguments);
    object? Call(object on, string method, params object?[] arguments);
    /// <summary>A field of an object, or a static one of a class.</summary>
    object? Read(object from, string field);
    void Write(object to, string field, object? value);
    /// <summary>An object with that interface, whose methods end here: by name, with their arguments, on the caller's thread.</summary>
    object Implement(string interfaceName, Action<string, object?[]> answer);
    /// <summary>Only there may views be touched.</summary>
    void RunOnUiThread(Action action);
}
