namespace Sounds;

/// <summary>Two channels that tones are put into, with a room's echo. A loop's tails come in again at its beginning.</summary>
internal sealed class Room(double seconds, bool loops)
{
    private readonly float[][] _dry = [new float[(int)(seconds * Tone.Rate)], new float[(int)(seconds * Tone.Rate)]];
    private readonly float[][] _sent = [new float[(int)(seconds * Tone.Rate)], new float[(int)(seconds * Tone.Rate)]];

    /// <summary>At seconds from the beginning, from the left (-1) to the right (1), with so much of the room's echo.</summary>
    public void Put(Tone tone, double at = 0, double side = 0, double echo = 0.2)
    {
        int start = (int)(at * Tone.Rate), length = _dry[0].Length;
        float[] gains = [(float)Math.Cos((side + 1) * Math.PI / 4), (float)Math.Sin((side + 1) * Math.PI / 4)];
        for (int i = 0; i < tone.Samples.Length; i++)
        {
            int to = start + i;
            if (to >= length)
            {
                if (!loops) break;
                to %= length;
            }
            for (int channel = 0; channel < 2; channel++)
            {
                _dry[channel][to] += tone.Samples[i] * gains[channel];
                _sent[channel][to] += tone.Samples[i] * gains[channel] * (float)echo;
            }
        }
    }

    /// <summary>Mixed down, the loudest sample at the peak.</summary>
    public float[][] Finish(float peak)
    {
        for (int channel = 0; channel < 2; channel++)
        {
            var wet = Echo(_sent[channel], channel * 23);
            for (int i = 0; i < wet.Length; i++) _dry[channel][i] += wet[i];
        }
        float most = _dry.Max(c => c.Max(Math.Abs));
        // Peaks are rounded off, so that the whole can be a little louder.
        foreach (var channel in _dry)
            for (int i = 0; i < channel.Length; i++) channel[i] = MathF.Tanh(channel[i] / most * 1.4f) / MathF.Tanh(1.4f) * peak;
        if (!loops) FadeEnd();
        return _dry;
    }

    private void FadeEnd()
    {
        int length = Math.Min(_dry[0].Length, Tone.Rate / 20);
        foreach (var channel in _dry)
            for (int i = 0; i < length; i++) channel[^(i + 1)] *= (float)i / length;
    }

    private float[] Echo(float[] sent, int spread)
    {
        var sum = new float[sent.Length];
        foreach (int delay in new[] { 1557, 1617, 1491, 1422, 1277, 1356 })
        {
            var line = new float[delay + spread];
            float soft = 0;
            // The second time round a loop, the tails of its end are in the line.
            for (int i = loops ? -sent.Length : 0, at = 0; i < sent.Length; i++, at = (at + 1) % line.Length)
            {
                float heard = line[at];
                soft += 0.7f * (heard - soft);
                line[at] = sent[i < 0 ? i + sent.Length : i] + soft * 0.84f;
                if (i >= 0) sum[i] += heard * 0.3f;
            }
        }
        foreach (int delay in new[] { 225, 556, 441 })
        {
            var line = new float[delay + spread];
            for (int i = 0, at = 0; i < sum.Length; i++, at = (at + 1) % line.Length)
            {
                float heard = line[at];
                line[at] = sum[i] + heard * 0.5f;
                sum[i] = heard - sum[i];
            }
        }
        return sum;
    }
}
