using System.Collections;
using System.Reflection;

namespace Tests;

/// <summary>A world's code stays until the process ends. What hangs on its statics, up to 17 MB after a match, is let go.</summary>
internal static class Forgetting
{
    private const BindingFlags Any = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static void Everything(IEnumerable<Assembly> rooms)
    {
        foreach (var type in rooms.SelectMany(static r => r.GetTypes()))
            for (var t = type; t is { ContainsGenericParameters: false } && (t == type || t.IsGenericType); t = t.BaseType)
                foreach (var field in t.GetFields(Any))
                    if (!field.IsLiteral && !field.FieldType.IsPrimitive && !field.FieldType.IsEnum && !field.FieldType.IsPointer)
                        try { Forget(field); }
                        catch (TargetInvocationException) { /* a class that nobody used wakes only now, among ruins */ }
    }

    private static void Forget(FieldInfo field)
    {
        if (!field.IsInitOnly) field.SetValue(null, null);
        else if (!field.FieldType.IsValueType && field.GetValue(null) is { } thing) Empty(thing, field.DeclaringType!.Assembly);
    }

    private static void Empty(object thing, Assembly room)
    {
        var type = thing.GetType();
        if (thing is Array a) Array.Clear(a);
        else if (thing is IEnumerable) type.GetMethod("Clear", [])?.Invoke(thing, null);
        else if (type.Assembly == room || type.Name == "Lazy`1")
            foreach (var f in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
                if (!f.FieldType.IsValueType) f.SetValue(thing, null);
    }
}
