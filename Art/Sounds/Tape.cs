using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>
/// Samples outside the collector's care. Minutes of sound pass through while the game starts: this way their memory goes back at once, and
/// no frame waits for it.
/// </summary>
internal sealed unsafe class Tape(int length) : IDisposable
{
    private float* _samples = (float*)NativeMemory.AllocZeroed((nuint)Math.Max(length, 1), sizeof(float));

    public Span<float> Samples => new(_samples, Length);
    public int Length { get; private set; } = length;

    /// <summary>Leaves out what stands behind.</summary>
    public void Cut(int length) => Length = length;

    public void Dispose()
    {
        NativeMemory.Free(_samples);
        _samples = null;
        Length = 0;
    }
}
