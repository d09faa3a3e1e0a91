namespace DuridaRuvir;

/// <summary>Objects of this class belong to one component: <see cref="Node.Clone"/> gives each copy its own. Others are shared.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OwnedAttribute : Attribute;
