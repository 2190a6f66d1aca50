/*
 * Turns a written score into a looping Room. Play splits the chords and the melody into bars,
 * checks that their numbers agree, and has PlayChord, PlayMelody and, where wanted, PlayDrums add
 * their tones from the bar's start in seconds. Chord roots are counted in semitones from C and
 * become pitches through At, while melody notes go through Tone.Pitch. Bars that do not match the
 * chords, or do not fill four beats, throw a FormatException.
 */
using System.Globalization;
using static Sounds.Tone;

namespace Sounds;

/// <summary>A piece that loops: one chord and one line of melody a bar, four beats each ("D5/2" lasts two, "-" rests).</summary>
internal sealed record Piece(double BeatsAMinute, string Chords, string Melody, bool IsSung, bool HasDrums)
{
    /// <summary>
    /// The index of a name is its distance from C in semitones. Chord roots must be spelled as
    /// here, with sharps: a name that is not found gives -1, which would sound as a B.
    /// </summary>
    private static readonly string[] Steps = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

    public static readonly Dictionary<string, Piece> All = new()
    {
        ["music-title"] = new(72, "D A Bm G D A G A Bm F#m G D G A D A", """
            F#5/2 A5 F#5     | E5/3 C#5            | D5/2 F#5 E5         | D5/3 B4
            A4 D5 E5 F#5     | E5/2 A5/2           | G5/1.5 F#5/.5 E5 D5 | E5/4
            F#5/1.5 B5/.5 A5 F#5 | A5/2 F#5 C#5    | D5/1.5 E5/.5 G5 F#5 | F#5/3 -
            B5/1.5 A5/.5 G5 F#5  | E5 F#5 G5 E5    | F#5/2 D5 E5         | E5/3 -
            """, IsSung: true, HasDrums: false),
        ["music-home"] = new(92, "G Em C D G Bm C D Em C G D Em C Am D C D G G", """
            B4 D5/.5 E5/.5 D5 B4 | G4 B4/.5 D5/.5 B4/2 | C5 E5/.5 D5/.5 C5 G4 | A4/3 -
            B4 D5/.5 E5/.5 G5 D5 | F#5 D5/.5 B4/.5 D5/2 | E5 D5 C5 E5         | D5/3 -
            E5/1.5 F#5/.5 G5 E5  | E5/1.5 D5/.5 C5/2   | D5/1.5 E5/.5 D5 B4   | A4/2 D5/2
            G5/1.5 F#5/.5 E5 B4  | C5 D5 E5 G5         | E5 C5 A4 C5          | D5/3 -
            E5/.5 G5/.5 E5 D5 C5 | F#5 D5 A4 D5        | B4/2 D5 B4           | G4/3 -
            """, IsSung: false, HasDrums: false),
        ["music-battle"] = new(116, "Am F C G Am F G G Am F C G F G Am Am F G C Am F G E E", """
            A4/1.5 C5/.5 E5/2    | F5 E5/.5 D5/.5 C5/2 | E5/1.5 D5/.5 C5 G4  | B4/2 D5/2
            A4/1.5 C5/.5 E5 A5   | A5 G5/.5 F5/.5 E5 C5 | D5/1.5 E5/.5 D5 B4 | G4/3 -
            E5/.5 E5/.5 - A5 G5  | F5/.5 F5/.5 - A5 F5 | E5/.5 E5/.5 - G5 E5 | D5/.5 D5/.5 - G5 D5
            C5 D5 F5 A5          | B5/1.5 A5/.5 G5 D5  | E5/2 C5 E5          | A4/3 -
            A5/2 F5 C5           | B5/2 G5 D5          | G5/1.5 E5/.5 C5 E5  | A5/2 E5 C5
            F5 E5 D5 C5          | D5 E5 F5 G5         | G#5/2 E5 B4         | E5/3 -
            """, IsSung: true, HasDrums: true),
    };

    public Room Play()
    {
        string[] chords = Chords.Split(' ');
        // At 72 beats a minute, a beat lasts 0.833 s and a bar 3.33 s, so the 16 chords of
        // "music-title" last 53.3 s.
        double beat = 60 / BeatsAMinute, bar = 4 * beat;
        var room = new Room(chords.Length * bar, loops: true);
        // A line end parts bars just as "|" does, so the last bar of a row needs no sign after it.
        string[] bars = Melody.Split(['|', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (bars.Length != chords.Length) throw new FormatException($"{bars.Length} bars of melody for {chords.Length} chords");
        for (int i = 0; i < chords.Length; i++)
        {
            PlayChord(room, chords[i], i * bar, beat);
            PlayMelody(room, bars[i], i * bar, beat);
            if (HasDrums) PlayDrums(room, i * bar, beat, isLast: i % 4 == 3);
        }
        return room;
    }

    private void PlayChord(Room room, string chord, double at, double beat)
    {
        bool isMinor = chord.EndsWith('m');
        // F#m gives 6, 9 and 13. Steps above 11 are allowed, because At carries them into the next
        // octave.
        int root = Array.IndexOf(Steps, chord.TrimEnd('m')), third = root + (isMinor ? 3 : 4), fifth = root + 7;
        foreach (int step in new[] { root, third, fifth })
        {
            // The pad lasts 0.4 beats longer than the bar, so it fades out while the next chord
            // swells in.
            double pitch = At(step, 3), length = 4.4 * beat;
            var pad = new Tone(length);
            foreach (double detune in new[] { 0.996, 1.004 }) pad.Add(_ => pitch * detune, Swell(0.5, length, 0.8, 0.05), Triangle);
            room.Put(pad, at, step == third ? 0.4 : -0.3, 0.4);
        }
        // With drums, the bass strikes every half beat and dies away quickly. Without them, it
        // strikes on beats 0 and 2 and rings longer.
        for (int i = 0; i < (HasDrums ? 8 : 2); i++)
            room.Put(new Tone(beat * 2).Add(_ => At(root, 2), Fall(HasDrums ? beat * 0.9 : beat * 3, 0.3), Triangle), at + i * beat * (HasDrums ? 0.5 : 2), 0, 0.05);
        // The chord is broken into half beats, up and down again: C gives C3 G3 C4 E4 G4 E4 C4 G3.
        // The first pluck is louder and marks the bar.
        int[] run = [root, fifth, root + 12, third + 12, fifth + 12, third + 12, root + 12, fifth];
        for (int i = 0; i < run.Length; i++)
            room.Put(new Tone(1.6).AddPluck(At(run[i], 3), i == 0 ? 0.42 : 0.3, 1.5), at + i * beat / 2, 0.5 * Math.Sin(i), 0.25);
    }

    /// <summary>
    /// Each note starts where the beats so far end: "F#5/2 A5 F#5" starts its notes at 0, 2 and 3.
    /// A rest adds its beats without a tone.
    /// </summary>
    private void PlayMelody(Room room, string notes, double at, double beat)
    {
        double played = 0;
        foreach (string note in notes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int slash = note.IndexOf('/');
            double beats = slash < 0 ? 1 : double.Parse(note[(slash + 1)..], CultureInfo.InvariantCulture);
            // The length is cut off first, because Pitch reads the octave from the last character.
            if (note[0] != '-') room.Put(Sing(Pitch(slash < 0 ? note : note[..slash]), beats * beat), at + played * beat, 0.1, 0.45);
            played += beats;
        }
        // The tolerance allows for fractions of a beat that a double cannot hold exactly.
        if (Math.Abs(played - 4) > 1e-9) throw new FormatException($"\"{notes}\" has {played} beats");
    }

    /// <summary>
    /// A sung note is held for its written length and 0.12 s more, so that it runs into the next.
    /// Otherwise a bell and a pluck an octave lower ring for up to 1.8 s, whatever the written
    /// length.
    /// </summary>
    private Tone Sing(double pitch, double length)
    {
        if (!IsSung) return new Tone(1.8).AddBell(pitch, 0.32, 1.6).AddPluck(pitch / 2, 0.14, 1);
        double end = length + 0.12;
        // A wooden flute: a soft breath, and a tremble that comes late.
        double Tremble(double t) => pitch * (1 + 0.005 * Math.Clamp(t * 2 - 0.4, 0, 1) * Math.Sin(t * 32));
        // The overtones at 2 and 3 times the pitch follow the same tremble and so stay in tune
        // with it. It sets in after 0.2 s and is full at 0.7 s, so short notes stay almost steady.
        return new Tone(end).Add(Tremble, Swell(0.06, end, 0.16, 0.26)).Add(t => 2 * Tremble(t), Swell(0.09, end, 0.16, 0.05))
            .Add(t => 3 * Tremble(t), Swell(0.04, end, 0.2, 0.03)).AddNoise(_ => pitch * 2, Swell(0.03, end, 0.1, 0.012), 0.3);
    }

    /// <summary>
    /// Beats count from 0: the low drum plays on 0, 1.5 and 2, and the last bar of four adds 3 and
    /// 3.5 to lead on. The snare-like noise falls on 1 and 3, and the high ticks are louder between
    /// the beats.
    /// </summary>
    private static void PlayDrums(Room room, double at, double beat, bool isLast)
    {
        double[] low = isLast ? [0, 1.5, 2, 3, 3.5] : [0, 1.5, 2];
        foreach (double b in low) room.Put(new Tone(0.4).Add(Glide(130, 58, 0.07), Fall(0.35, b == 0 ? 0.75 : 0.5)).AddNoise(_ => 700, Fall(0.03, 0.2)), at + b * beat, 0, 0.12);
        foreach (double b in new[] { 1.0, 3 }) room.Put(new Tone(0.2).AddNoise(_ => 1900, Fall(0.12, 0.22), 0.9).Add(_ => 210, Fall(0.08, 0.2)), at + b * beat, 0.15, 0.2);
        for (int i = 0; i < 8; i++) room.Put(new Tone(0.08).AddNoise(_ => 6200, Fall(0.05, i % 2 == 0 ? 0.05 : 0.09), 0.6), at + i * beat / 2, -0.4, 0.1);
    }

    /// <summary>
    /// 261.6256 is the pitch of C4, so At(9, 4) gives the A of 440. Steps may lie outside 0 to 11:
    /// At(12, 3) equals At(0, 4).
    /// </summary>
    private static double At(int step, int octave) => 261.6256 * Math.Pow(2, step / 12.0 + octave - 4);
}
