namespace DuridaRuvir;

/// <summary>Always costs a frame, also outside a section.</summary>
public sealed class WaitForPerformanceCriticalSectionToEnd : CustomWait
{
    public override bool KeepWaiting => HUDFPS.IsInPerformanceCriticalSection();
}
