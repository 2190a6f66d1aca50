namespace Sounds;

/// <summary>One sound in one channel, put together from simple waves.</summary>
internal sealed class Tone(double seconds)
{
    public const int Rate = 44100;

    private static readonly Random Noise = new(7);

    public float[] Samples { get; } = new float[(int)(seconds * Rate)];

    /// <summary>Adds a wave whose pitch and loudness follow the time in seconds.</summary>
    public Tone Add(Func<double, double> pitch, Func<double, double> loudness, Func<double, double>? wave = null, double from = 0)
    {
        wave ??= Sine;
        double phase = 0;
        for (int i = (int)(from * Rate); i < Samples.Length; i++)
        {
            double t = (double)i / Rate - from;
            phase += pitch(t) / Rate;
            Samples[i] += (float)(wave(phase) * loudness(t));
        }
        return this;
    }

    /// <summary>Adds noise that only lets pass what lies about a pitch.</summary>
    public Tone AddNoise(Func<double, double> pitch, Func<double, double> loudness, double width = 0.5, double from = 0)
    {
        double low = 0, band = 0;
        for (int i = (int)(from * Rate); i < Samples.Length; i++)
        {
            double t = (double)i / Rate - from;
            double f = 2 * Math.Sin(Math.PI * Math.Min(pitch(t), Rate / 6.5) / Rate);
            low += f * band;
            band += f * (Noise.NextDouble() * 2 - 1 - low - width * band);
            Samples[i] += (float)(band * loudness(t));
        }
        return this;
    }

    /// <summary>A struck bell or music box: partials that die away the faster the higher they are.</summary>
    public Tone AddBell(double pitch, double loudness, double length, double from = 0)
    {
        (double Ratio, double Part)[] partials = [(1, 1), (2, 0.35), (3.01, 0.18), (4.1, 0.1), (5.43, 0.05)];
        foreach (var (ratio, part) in partials) Add(_ => pitch * ratio, Fall(length / ratio, loudness * part), from: from);
        return this;
    }

    /// <summary>A string, plucked: noise that runs round a short loop and loses its edge.</summary>
    public Tone AddPluck(double pitch, double loudness, double length, double from = 0)
    {
        int start = (int)(from * Rate);
        // What a whole number of samples and the filter leave of the period, an all-pass adds.
        double period = Rate / pitch - 0.5;
        int size = (int)(period - 0.1);
        double rest = (1 - (period - size)) / (1 + (period - size));
        var loop = new double[size];
        double soft = 0;
        for (int i = 0; i < size; i++) loop[i] = soft += 0.45 * (Noise.NextDouble() * 2 - 1 - soft);
        double keep = Math.Pow(0.001, 1 / (length * pitch)), last = 0, mean = 0, passed = 0;
        for (int i = start; i < Samples.Length; i++)
        {
            double value = loop[(i - start) % size], formerMean = mean;
            mean = keep * 0.5 * (value + last);
            passed = rest * (mean - passed) + formerMean;
            loop[(i - start) % size] = passed;
            last = value;
            Samples[i] += (float)(value * loudness * 2.2 * Math.Min(1, (i - start) / 90.0));
        }
        return this;
    }

    /// <summary>Full at once, then dying away to a thousandth in so many seconds.</summary>
    public static Func<double, double> Fall(double length, double loudness = 1) =>
        t => t < 0 ? 0 : loudness * Math.Min(1, t / 0.002) * Math.Exp(-6.9 * t / length);

    /// <summary>Swells, stays and goes.</summary>
    public static Func<double, double> Swell(double rise, double length, double fall, double loudness = 1) =>
        t => loudness * Math.Clamp(t / rise, 0, 1) * Math.Clamp((length - t) / fall, 0, 1);

    public static Func<double, double> Glide(double from, double to, double seconds) =>
        t => from * Math.Pow(to / from, Math.Clamp(t / seconds, 0, 1));

    public static double Sine(double phase) => Math.Sin(phase * Math.Tau);

    public static double Triangle(double phase) => 4 * Math.Abs(phase - Math.Floor(phase + 0.5)) - 1;

    /// <summary>"A4" is 440; sharps are written "F#4".</summary>
    public static double Pitch(string note)
    {
        int step = "C D EF G A B".IndexOf(note[0]) + (note[1] == '#' ? 1 : 0);
        return 440 * Math.Pow(2, (step - 9) / 12.0 + (note[^1] - '4'));
    }
}
