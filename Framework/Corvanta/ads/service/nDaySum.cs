/*
 * Keeps one running sum for a day number and adds up those inside the window. AddSample changes
 * memory only; SaveToPrefs drops what is too old and then writes the rest, and the constructor
 * reads it back. GetSum drops old days too, so its answer is right after a change of date without
 * a save.
 */
namespace DuridaRuvir;

/// <summary>A sum over the last days, today included, kept in the preferences under its name.</summary>
public sealed class nDaySum
{
    private readonly int nDays;
    private readonly string name;
    /// <summary>At most one of a day, the oldest first.</summary>
    private readonly List<(int Day, int Sum)> samples = [];

    public nDaySum(int nDays = 7, string name = "")
    {
        (this.nDays, this.name) = (nDays, name);
        ReadFromPrefs();
    }

    private string KeyCount => name + ".samples.count";
    private string Key(int i, string part) => Util.Format("{0}.sample.{1}.{2}", name, i, part);

    /// <summary>Counts; whoever counts also saves.</summary>
    public void AddSample(int val)
    {
        int today = AffiliateService.GetDayNum();
        // With 5 booked on day 100, adding 3 makes it 8; the first sample on day 101 opens a new
        // entry.
        if (samples is [.., var last] && last.Day == today) samples[^1] = (today, last.Sum + val);
        else samples.Add((today, val));
    }

    public int GetSum()
    {
        if (samples.Count == 0) return 0;
        RemoveOlderSamples();
        int sum = 0;
        foreach (var s in samples) sum += s.Sum;
        return sum;
    }

    /// <summary>Also those of a day to come, left by another clock.</summary>
    public void RemoveOlderSamples()
    {
        // Counts from the oldest up to the first entry inside the window. With 7 days and today
        // 100, day 94 has age 6 and stays, day 93 goes.
        int today = AffiliateService.GetDayNum(), old = 0;
        while (old < samples.Count && !(today - samples[old].Day is >= 0 and var age && age < nDays)) old++;
        for (int i = 0; i < old; i++) Forget(i);
        if (old > 0) samples.RemoveRange(0, old);
    }

    private void Forget(int i)
    {
        Prefs.Delete(Key(i, "key"));
        Prefs.Delete(Key(i, "val"));
    }

    public void SaveToPrefs()
    {
        // Must come before the writing: it deletes by slot number and would otherwise hit entries
        // just written.
        RemoveOlderSamples();
        Prefs.SetInt(KeyCount, samples.Count);
        for (int i = 0; i < samples.Count; i++)
        {
            Prefs.SetInt(Key(i, "key"), samples[i].Day);
            Prefs.SetInt(Key(i, "val"), samples[i].Sum);
        }
    }

    public void ReadFromPrefs()
    {
        samples.Clear();
        for (int i = 0, n = Math.Clamp(Prefs.GetInt(KeyCount), 0, nDays); i < n; i++)
            samples.Add((Prefs.GetInt(Key(i, "key")), Prefs.GetInt(Key(i, "val"))));
    }

    public void Clear()
    {
        for (int i = 0; i < samples.Count; i++) Forget(i);
        Prefs.Delete(KeyCount);
        samples.Clear();
    }
}
