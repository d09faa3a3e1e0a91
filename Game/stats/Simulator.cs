namespace DuridaRuvir;

/// <summary>Told of each new shoot-out. Nothing is simulated so far.</summary>
public sealed class Simulator
{
    private static Simulator? inst;

    public static Simulator Inst => inst ??= new();
    public void OnMatchStart() { }
}
