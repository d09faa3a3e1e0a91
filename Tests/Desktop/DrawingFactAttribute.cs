namespace Tests;

/// <summary>A test that draws; skipped where the machine has no OpenGL 3.3, not even by the processor.</summary>
public sealed class DrawingFactAttribute : FactAttribute
{
    private static readonly Lazy<string?> Missing =
        new(static () => GameProcess.Play("wait 0", "--scene", "Gallery") is { ExitCode: not 0 } run ? run.Errors.Trim() : null);

    public DrawingFactAttribute()
    {
        if (Missing.Value is { } why && why.Contains("can be used") | why.Contains("can be opened") | why.Contains("offers no"))
            Skip = why;
    }
}
