namespace DuridaRuvir;

/// <summary>A field that a copy made with <see cref="Node.Clone"/> does not take over but has as a new component has it: a cache, a place in a list elsewhere.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotClonedAttribute : Attribute;
