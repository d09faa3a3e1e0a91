/*
 * Keeps breakpoints in two parallel arrays and joins them with straight lines, either for one
 * moment through At or for a whole buffer through Fill, which gives sample k the time k /
 * Synth.SampleRate. Both need at least one point and times in ascending order.
 */
namespace DuridaRuvir;

/// <summary>A value over seconds: points joined by straight lines, level before the first and after the last.</summary>
internal sealed class Curve
{
    private readonly double[] _times, _values;

    public Curve(params ReadOnlySpan<(double Time, double Value)> points)
    {
        (_times, _values) = (new double[points.Length], new double[points.Length]);
        for (int i = 0; i < points.Length; i++) (_times[i], _values[i]) = points[i];
    }

    /// <summary>A number, or [[seconds, value], ...].</summary>
    public static Curve Read(Json json) =>
        json.IsArray ? new Curve([.. json.Items.Select(static p => (p[0].AsDouble, p[1].AsDouble))]) : new Curve((0, json.AsDouble));

    public bool IsLevel => _times.Length == 1;

    public double At(double time)
    {
        // Stops at the first point later than time, so where two points share a time the curve
        // jumps to the second, and the divisor below stays above zero. Points (0, 0) and (2, 10)
        // give 2.5 at 0.5.
        int i = 0;
        while (i < _times.Length && _times[i] <= time) i++;
        if (i == 0) return _values[0];
        if (i == _times.Length) return _values[^1];
        return _values[i - 1] + (_values[i] - _values[i - 1]) * (time - _times[i - 1]) / (_times[i] - _times[i - 1]);
    }

    /// <summary>Writes the value of every sample.</summary>
    public void Fill(Span<float> to, double scale = 1)
    {
        const int rate = Synth.SampleRate;
        int from = 0;
        for (int i = 0; i <= _times.Length && from < to.Length; i++)
        {
            // Rounding up leaves a sample that lies exactly on a point to the next piece, as At
            // does. Points that share a time make an empty piece, so their slope is not used.
            int end = i == _times.Length ? to.Length : Math.Clamp((int)Math.Ceiling(_times[i] * rate), from, to.Length);
            if (i == 0 || i == _times.Length) to[from..end].Fill((float)(_values[i == 0 ? 0 : ^1] * scale));
            else
            {
                double slope = (_values[i] - _values[i - 1]) / (_times[i] - _times[i - 1]) / rate * scale,
                    start = _values[i - 1] * scale - slope * _times[i - 1] * rate;
                for (int k = from; k < end; k++) to[k] = (float)(start + slope * k);
            }
            from = end;
        }
    }
}
