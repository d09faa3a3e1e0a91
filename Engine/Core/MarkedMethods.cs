/*
 * Scans in two passes: Tokens picks the methods whose attribute has the right simple name, read by
 * NameOf, and Find resolves only those and yields a pair for each mark. The name ignores
 * namespaces, so GetCustomAttributes settles the real type. Nothing is read until the caller
 * enumerates, and each enumeration scans again.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace DuridaRuvir;

/// <summary>
/// Finds the methods that carry an attribute by reading the assembly's tables: asking every class of the game instead would load them
/// all, which takes longer than opening the window.
/// </summary>
internal static class MarkedMethods
{
    public static IEnumerable<(TAttribute Mark, MethodInfo Method)> Find<TAttribute>(Assembly assembly) where TAttribute : Attribute
    {
        foreach (int token in Tokens(assembly, typeof(TAttribute).Name))
        {
            var method = (MethodInfo)assembly.ManifestModule.ResolveMethod(token)!;
            foreach (var mark in method.GetCustomAttributes<TAttribute>()) yield return (mark, method);
        }
    }

    private static unsafe SortedSet<int> Tokens(Assembly assembly, string attribute)
    {
        // A method marked twice has two table rows but one token here, so Find doesn't yield its
        // marks twice over.
        var tokens = new SortedSet<int>();
        if (!assembly.TryGetRawMetadata(out byte* tables, out int length)) return tokens;
        var reader = new MetadataReader(tables, length);
        foreach (var handle in reader.CustomAttributes)
        {
            var mark = reader.GetCustomAttribute(handle);
            if (mark.Parent.Kind == HandleKind.MethodDefinition
                && reader.StringComparer.Equals(NameOf(reader, mark.Constructor), attribute))
                tokens.Add(MetadataTokens.GetToken(mark.Parent));
        }
        // The reader holds a raw pointer, valid only while the assembly is alive.
        GC.KeepAlive(assembly);
        return tokens;
    }

    private static StringHandle NameOf(MetadataReader reader, EntityHandle constructor)
    {
        // An attribute class declared in the scanned assembly itself has its constructor as a
        // definition; one from another assembly is a member reference.
        if (constructor.Kind == HandleKind.MethodDefinition)
            return reader.GetTypeDefinition(reader.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()).Name;
        var type = reader.GetMemberReference((MemberReferenceHandle)constructor).Parent;
        // Other parents, such as a generic attribute's type specification, give a nil handle,
        // which matches no attribute name.
        return type.Kind == HandleKind.TypeReference ? reader.GetTypeReference((TypeReferenceHandle)type).Name : default;
    }
}
