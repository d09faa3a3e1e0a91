namespace DuridaRuvir;

/// <summary>
/// Marks a static method without parameters that <see cref="Host.Start"/> calls once,
/// before the first scene: to register resources and platform services.
/// </summary>
/// <param name="order">Lower ones are called first, over all rooms.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StartupAttribute(int order = 0) : Attribute { public int Order => order; }
