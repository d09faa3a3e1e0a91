namespace DuridaRuvir;

/// <summary>The spinner that says "one moment".</summary>
public sealed partial class LoadingIndicator : Component
{
    public static void Show() { }
    public static void Hide() { }
}
