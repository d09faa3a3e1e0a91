using System.Reflection;

namespace DuridaRuvir;

/// <summary>Calls by method name. Buttons and tweens use it; the target may change at run time.</summary>
public static class Messages
{
    /// <param name="Invoker">Of the method; null when nobody answers.</param>
    /// <param name="Direct">For a method that takes and gives nothing: the invoker would take memory for its second call too.</param>
    /// <param name="ArgumentType">Of the one argument that it takes.</param>
    private sealed record Entry(MethodInvoker? Invoker, Action<object>? Direct, Type? ArgumentType);

    private static readonly Dictionary<(Type, string), Entry> Cache = [];

    public static void Send(Node node, string method, object? argument = null)
    {
        for (int i = 0; i < node.Components.Count; i++) Call(node.Components[i], method, argument);
    }

    public static void Broadcast(Node node, string method, object? argument = null)
    {
        if (!node.ActiveInTree) return;
        Send(node, method, argument);
        for (int i = 0; i < node.ChildCount; i++) Broadcast(node.Child(i), method, argument);
    }

    /// <summary>Finds out who would answer, so that the first message takes no memory: it may come in a match.</summary>
    public static void WillBroadcast(Node node, string method)
    {
        for (int i = 0; i < node.Components.Count; i++) Lookup(node.Components[i].GetType(), method);
        for (int i = 0; i < node.ChildCount; i++) WillBroadcast(node.Child(i), method);
    }

    /// <summary>Whether a method of that name would answer on this type.</summary>
    public static bool Answers(Type type, string method) => Lookup(type, method).Invoker is not null;

    /// <summary>Type of the one argument that the method takes; null for none.</summary>
    public static Type? ArgumentOf(Type type, string method) => Lookup(type, method).ArgumentType;

    /// <summary>
    /// Calls the method if the target has it, with the argument if it takes one. An exception is logged and ends that call only.
    /// </summary>
    public static bool Call(object target, string method, object? argument = null)
    {
        var entry = Lookup(target.GetType(), method);
        if (entry.Invoker is null) return false;
        try
        {
            if (entry.Direct is { } direct) direct(target);
            else if (entry.ArgumentType is null) entry.Invoker.Invoke(target);
            else if (argument is null || entry.ArgumentType.IsInstanceOfType(argument)) entry.Invoker.Invoke(target, argument);
            else return false;
        }
        catch (TargetInvocationException e) { Log.Exception(e.InnerException ?? e); }
        catch (Exception e) { Log.Exception(e); }
        return true;
    }

    private static Entry Lookup(Type type, string method)
    {
        if (Cache.TryGetValue((type, method), out var entry)) return entry;
        MethodInfo? found = null;
        for (var t = type; t is not null && found is null; t = t.BaseType)
            foreach (var m in t.GetMethods(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (m.Name == method && m.GetParameters().Length <= 1 && !m.IsGenericMethod
                    && (found is null || m.GetParameters().Length == 0)) found = m;
        var argument = found?.GetParameters().FirstOrDefault()?.ParameterType;
        bool direct = found is not null && argument is null && found.ReturnType == typeof(void);
        entry = new Entry(found is null ? null : MethodInvoker.Create(found),
            direct ? (Action<object>)Opener.MakeGenericMethod(type).Invoke(null, [found])! : null, argument);
        return Cache[(type, method)] = entry;
    }

    private static readonly MethodInfo Opener = typeof(Messages).GetMethod(nameof(Open), BindingFlags.Static | BindingFlags.NonPublic)!;

    private static Action<object> Open<T>(MethodInfo method)
    {
        var call = method.CreateDelegate<Action<T>>();
        return target => call((T)target);
    }
}
