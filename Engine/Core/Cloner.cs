/*
 * Copies a node tree in two passes. Grow first makes the nodes and components and notes each pair
 * in _twins; then Copy fills the components' fields through Twin, which chooses by the kind of
 * value. As the pairs are complete before the first field is read, a reference finds its twin
 * whichever way it points in the tree. Lists, arrays and closures are noted too, so what two
 * fields shared stays shared in the copy. One instance serves one copy, since both collections
 * keep their entries.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace DuridaRuvir;

/// <summary>
/// Copies a tree as it stands now. What pointed into the tree points into the copy: references, lists of them, button targets and
/// actions, also those that captured a node. Everything outside the tree is shared.
/// </summary>
internal sealed class Cloner
{
    private const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private static readonly Dictionary<Type, FieldInfo[]> FieldsOfType = [];
    private static readonly MethodInfo ShallowCopy = typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>
    /// Compared by identity, so that two different objects that count as equal get a twin each.
    /// </summary>
    private readonly Dictionary<object, object> _twins = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component From, Component To)> _components = [];

    public Node Copy(Node top)
    {
        var twin = Grow(top, null);
        foreach (var (from, to) in _components)
            foreach (var f in Fields(from.GetType()))
                f.SetValue(to, Twin(f.GetValue(from)));
        return twin;
    }

    /// <summary>
    /// The top's twin gets no parent, even if the original has one.
    /// </summary>
    private Node Grow(Node node, Node? parent)
    {
        var twin = new Node(node.Name) { Tag = node.Tag, Layer = node.Layer, LocalPosition = node.LocalPosition, LocalRotation = node.LocalRotation, LocalScale = node.LocalScale };
        twin.SetActive(node.ActiveSelf);
        twin.Parent = parent;
        _twins[node] = twin;
        foreach (var c in node.Components)
        {
            var copy = twin.Add(c.GetType());
            _twins[c] = copy;
            _components.Add((c, copy));
        }
        foreach (var child in node.Children) Grow(child, twin);
        return twin;
    }

    /// <summary>
    /// Goes up class by class, because reflection does not return a base class's private fields
    /// from the derived type. It ends before EngineObject, whose fields the twin keeps as it was
    /// built.
    /// </summary>
    private static FieldInfo[] Fields(Type type)
    {
        if (FieldsOfType.TryGetValue(type, out var known)) return known;
        var fields = new List<FieldInfo>();
        for (var t = type; t != typeof(EngineObject); t = t!.BaseType)
            foreach (var f in t!.GetFields(Instance | BindingFlags.DeclaredOnly))
            {
                if (f.IsDefined(typeof(NotClonedAttribute))) continue;
                // An auto-property's hidden field carries the property's name in angle brackets;
                // the name leads back to the property, where the NotCloned mark may stand.
                var property = f.Name.StartsWith('<') ? t.GetProperty(f.Name[1..f.Name.IndexOf('>')], Instance | BindingFlags.DeclaredOnly) : null;
                if (property is null || !property.IsDefined(typeof(NotClonedAttribute))) fields.Add(f);
            }
        return FieldsOfType[type] = [.. fields];
    }

    private object? Twin(object? value)
    {
        if (value is null or string || value.GetType().IsPrimitive) return value;
        if (_twins.TryGetValue(value, out var known)) return known;
        // Other classes, a HashSet or a class derived from List among them, reach the last case
        // and are shared unless marked Owned.
        return value switch
        {
            Delegate d => Rebind(d),
            Array a => CopyArray(a),
            IList list when Is(list, typeof(List<>)) => CopyList(list),
            IDictionary map when Is(map, typeof(Dictionary<,>)) => CopyMap(map),
            Routine => default(Routine), // what runs belongs to the original
            ValueType => HoldsReferences(value.GetType()) ? CopyFields(value) : value,
            _ => value.GetType().IsDefined(typeof(OwnedAttribute)) ? CopyFields(value) : value,
        };

        static bool Is(object o, Type open) => o.GetType() is { IsGenericType: true } t && t.GetGenericTypeDefinition() == open;
    }

    private object CopyFields(object from)
    {
        var to = ShallowCopy.Invoke(from, null)!;
        // Noted before its fields are followed, so that a cycle ends here. A boxed struct has no
        // identity worth keeping.
        if (from is not ValueType) _twins[from] = to;
        foreach (var f in from.GetType().GetFields(Instance))
            if (!f.FieldType.IsPrimitive) f.SetValue(to, Twin(f.GetValue(from)));
        return to;
    }

    private Array CopyArray(Array from)
    {
        var to = (Array)from.Clone();
        _twins[from] = to;
        // A float[] is done after Clone. In a HalfJoint[] each element is copied and its Node
        // exchanged for the twin.
        if (to.Rank == 1 && HoldsReferences(to.GetType().GetElementType()!))
            for (int i = 0; i < to.Length; i++) to.SetValue(Twin(from.GetValue(i)), i);
        return to;
    }

    /// <summary>
    /// Vector3 has only floats and gives false; HalfJoint gives true through its Node. Primitives
    /// must stop the search, as their own field is of the same type again.
    /// </summary>
    private static bool HoldsReferences(Type type) =>
        !type.IsValueType || !type.IsPrimitive && !type.IsEnum && Array.Exists(type.GetFields(Instance), static f => HoldsReferences(f.FieldType));

    private IList CopyList(IList from)
    {
        var to = (IList)Activator.CreateInstance(from.GetType())!;
        _twins[from] = to;
        foreach (var item in from) to.Add(Twin(item));
        return to;
    }

    private IDictionary CopyMap(IDictionary from)
    {
        // With the same comparer, keys are told apart as in the original.
        var to = (IDictionary)Activator.CreateInstance(from.GetType(), from.GetType().GetProperty("Comparer")!.GetValue(from))!;
        _twins[from] = to;
        foreach (DictionaryEntry e in from) to.Add(Twin(e.Key)!, Twin(e.Value));
        return to;
    }

    /// <summary>
    /// Each call of a combined delegate is judged alone; static methods and targets that do not
    /// reach into the tree stay as they are.
    /// </summary>
    private Delegate Rebind(Delegate d)
    {
        var calls = d.GetInvocationList();
        for (int i = 0; i < calls.Length; i++)
            if (calls[i].Target is { } target && Reaches(target))
                calls[i] = calls[i].Method.CreateDelegate(calls[i].GetType(), IsCaptured(target) ? TwinOfCaptured(target) : Twin(target));
        return Delegate.Combine(calls)!;
    }

    // The variables that an action captured get a twin of their own only if they reach into the tree: others are meant to be shared.

    private static bool IsCaptured(object o) => o.GetType().IsDefined(typeof(CompilerGeneratedAttribute));

    private bool Reaches(object target) => _twins.ContainsKey(target)
        || IsCaptured(target) && Array.Exists(target.GetType().GetFields(Instance), f => f.GetValue(target) is { } v && Reaches(v));

    private object TwinOfCaptured(object target)
    {
        if (_twins.TryGetValue(target, out var known)) return known;
        // Noted first, so that actions sharing captured variables share the twin too. A captured
        // counter starts from its present value and then counts separately.
        var twin = _twins[target] = ShallowCopy.Invoke(target, null)!;
        foreach (var f in target.GetType().GetFields(Instance))
            if (f.GetValue(target) is { } v && Reaches(v)) f.SetValue(twin, IsCaptured(v) ? TwinOfCaptured(v) : Twin(v));
        return twin;
    }
}
