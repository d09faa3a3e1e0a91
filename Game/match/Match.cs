namespace DuridaRuvir;

/// <summary>The kick loop.</summary>
public sealed partial class Match : Component
{
    public bool bIsReplaying;
}
