using Engine;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Plays sounds on the machine's loudspeakers. Each sound has its own stream, which is filled a little ahead of what is heard.
/// </summary>
internal sealed unsafe class SoundDevice : ISoundDevice, IDisposable
{
    private readonly SDL_AudioDeviceID _device;
    private readonly SDL_AudioSpec _format;
    private readonly List<Voice> _voices = [];

    private SoundDevice(SDL_AudioDeviceID device, SDL_AudioSpec format) => (_device, _format) = (device, format);

    /// <summary>Returns null on a machine without sound; the game then runs silently.</summary>
    public static SoundDevice? Open()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return null;
        var wanted = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = 48000 };
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &wanted);
        SDL_AudioSpec format;
        if (device != 0 && SDL_GetAudioDeviceFormat(device, &format, null)) return new SoundDevice(device, format);
        Log.Info($"[{nameof(SoundDevice)}.{nameof(Open)}] no sound here; {SDL_GetError()}");
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return null;
    }

    public ISoundVoice? Play(SoundClip clip, bool loops, float gain, float pitch)
    {
        var (from, to) = (new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = clip.Channels, freq = clip.Rate }, _format);
        var stream = SDL_CreateAudioStream(&from, &to);
        if (stream == null) return null;
        if (pitch != 1) SDL_SetAudioStreamFrequencyRatio(stream, pitch);
        var voice = new Voice(stream, from, clip, loops, pitch);
        voice.SetGain(gain);
        voice.Feed();
        if (!SDL_BindAudioStream(_device, stream))
        {
            voice.End();
            return null;
        }
        _voices.Add(voice);
        return voice;
    }

    /// <summary>Gives each sound its next samples and forgets those that have ended. Called once per frame.</summary>
    public void Feed()
    {
        for (int i = _voices.Count - 1; i >= 0; i--)
        {
            _voices[i].Feed();
            if (_voices[i].HasEnded) _voices.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var voice in _voices) voice.End();
        _voices.Clear();
        SDL_CloseAudioDevice(_device);
    }

    private sealed class Voice(SDL_AudioStream* stream, SDL_AudioSpec format, SoundClip clip, bool loops, float pitch) : ISoundVoice
    {
        /// <summary>Length of the samples that are kept ahead, in seconds. It is longer than the longest frame.</summary>
        private const float SecondsAhead = 0.5f;

        /// <summary>
        /// Time, in seconds, in which a sound fades when it is stopped, paused or resumed. Cutting a wave in the middle would click.
        /// </summary>
        private const float SecondsToFall = 0.008f;

        private static readonly float[] Samples = new float[16384];

        private readonly int _bytesAhead = (int)(SecondsAhead * clip.Rate) * clip.Channels * sizeof(float);
        private readonly int _samplesToRise = (int)(SecondsToFall * clip.Rate) * clip.Channels;
        private SDL_AudioStream* _stream = stream;
        private SoundReader? _reader = clip.Open();
        private float _gain;
        private long _pausedAt;
        private int _risen = int.MaxValue;
        private bool _isPaused;

        public bool HasEnded => _stream == null;

        public void SetGain(float gain)
        {
            _gain = gain;
            if (_stream != null && !_isPaused) SDL_SetAudioStreamGain(_stream, gain);
        }

        /// <summary>Pauses or resumes the sound. In both cases it fades.</summary>
        public void SetPaused(bool isPaused)
        {
            if (_stream == null || isPaused == _isPaused) return;
            _isPaused = isPaused;
            if (isPaused)
            {
                Fall();
                return;
            }
            _reader ??= clip.Open();
            _reader.Position = _pausedAt;
            _risen = 0;
            fixed (SDL_AudioSpec* from = &format) SDL_SetAudioStreamFormat(_stream, from, null);
            SDL_SetAudioStreamFrequencyRatio(_stream, pitch);
            SDL_SetAudioStreamGain(_stream, _gain);
            Feed();
        }

        public void Stop()
        {
            if (_stream != null && !_isPaused) Fall();
            _isPaused = false;
            _reader?.Dispose();
            _reader = null;
        }

        /// <summary>Ends the sound at once, without fading.</summary>
        public void End()
        {
            _reader?.Dispose();
            _reader = null;
            if (_stream != null) SDL_DestroyAudioStream(_stream);
            _stream = null;
        }

        public void Feed()
        {
            if (_stream == null || _isPaused) return;
            bool isFresh = false;
            while (_reader != null && SDL_GetAudioStreamQueued(_stream) < _bytesAhead)
            {
                int count = _reader.Read(Samples);
                if (count > 0)
                {
                    for (int i = 0; i < count && _risen < _samplesToRise; i++) Samples[i] *= (float)_risen++ / _samplesToRise;
                    fixed (float* samples = Samples) SDL_PutAudioStreamData(_stream, (IntPtr)samples, count * sizeof(float));
                    isFresh = false;
                    continue;
                }
                _reader.Dispose();
                // A clip without any samples isn't repeated, because that would never end.
                _reader = loops && !isFresh ? clip.Open() : null;
                isFresh = true;
                if (_reader == null) SDL_FlushAudioStream(_stream);
            }
            if (_reader == null && SDL_GetAudioStreamQueued(_stream) == 0) End();
        }

        /// <summary>Fades the sound out over the next few samples, and drops everything after them.</summary>
        private void Fall()
        {
            SDL_LockAudioStream(_stream);
            SDL_AudioSpec heard;
            SDL_GetAudioStreamFormat(_stream, null, &heard);
            int wanted = (int)(SecondsToFall * heard.freq) * heard.channels;
            fixed (float* samples = Samples)
            {
                bool isHeard = heard.format == SDL_AUDIO_F32 && wanted <= Samples.Length;
                int count = isHeard ? SDL_GetAudioStreamData(_stream, (IntPtr)samples, wanted * sizeof(float)) / sizeof(float) : 0;
                for (int i = 0; i < count; i++) samples[i] *= 1 - (float)i / wanted;
                long length = Math.Max(1, (long)(clip.Seconds * clip.Rate)), unheard = SDL_GetAudioStreamQueued(_stream) / sizeof(float) / clip.Channels;
                // A short loop can be in the stream several times, so the position is taken modulo its length.
                _pausedAt = (((_reader?.Position ?? length) - unheard) % length + length) % length;
                SDL_ClearAudioStream(_stream);
                SDL_SetAudioStreamFormat(_stream, &heard, null);
                SDL_SetAudioStreamFrequencyRatio(_stream, 1);
                SDL_SetAudioStreamGain(_stream, 1);
                if (count > 0) SDL_PutAudioStreamData(_stream, (IntPtr)samples, count * sizeof(float));
            }
            SDL_FlushAudioStream(_stream);
            SDL_UnlockAudioStream(_stream);
        }
    }
}
