/*
 * Holds the newest finite values, oldest first, in a queue no longer than the window, and writes
 * it out after an added sample, so that an instance built later with the same name and window goes
 * on from there.
 */
namespace DuridaRuvir;

/// <summary>The average of the last values, kept in the preferences under its name.</summary>
public sealed class MovingAverage
{
    private readonly Queue<double> samples = new();
    private readonly int windowSize;
    private readonly string name;

    public MovingAverage(int windowSize = 16, string name = "")
    {
        (this.windowSize, this.name) = (windowSize, name);
        ReadFromPrefs();
    }

    public int NSamples => samples.Count;
    public double Average => samples.Count == 0 ? 0 : samples.Sum() / samples.Count;

    private string KeyCount => name + ".samples.count";
    private string Key(int i) => Util.Format("{0}.sample.{1}", name, i);

    public void AddSample(double val)
    {
        // One NaN or infinity would spoil the sum until it left the window.
        if (!double.IsFinite(val)) return;
        samples.Enqueue(val);
        // One in, at most one out: with a window of 16, the 17th sample pushes out the first.
        if (samples.Count > windowSize) samples.Dequeue();
        SaveToPrefs();
    }

    public void SaveToPrefs()
    {
        Prefs.SetInt(KeyCount, samples.Count);
        int i = 0;
        foreach (double s in samples) Prefs.SetDouble(Key(i++), s);
    }

    /// <summary>What cannot be read counts as 0.</summary>
    public void ReadFromPrefs()
    {
        samples.Clear();
        for (int i = 0, n = Math.Clamp(Prefs.GetInt(KeyCount), 0, windowSize); i < n; i++)
            samples.Enqueue(Util.TryParseDouble(Prefs.GetText(Key(i)), out double s) && double.IsFinite(s) ? s : 0);
    }

    public void Clear()
    {
        // The keys go first, because their number is known only while the queue is still full.
        for (int i = 0; i < samples.Count; i++) Prefs.Delete(Key(i));
        Prefs.Delete(KeyCount);
        samples.Clear();
    }
}
