using System.Globalization;

namespace Autoplay;

/// <summary>Replaces the sound device: writes down which sound would be played, when, and how loud.</summary>
public sealed class Ear(TextWriter output) : ISoundDevice
{
    public ISoundVoice? Play(SoundClip clip, bool loops, float gain, float pitch)
    {
        if (gain > 0) output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Clock.RealSeconds:0000.00} {clip.Name} {gain:P0}{(loops ? ", again and again" : "")}"));
        return null;
    }
}
