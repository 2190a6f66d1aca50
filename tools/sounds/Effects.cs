/*
 * Builds the short sounds from waves and noise, under the names that their files get. The table
 * holds functions, so a sound is computed only when its function is called; the caller then
 * finishes the room and writes it. The helpers complete a Tone before they put it into a Room,
 * because Put adds the samples as they are at that moment. Noise comes from one random sequence
 * shared by all tones, so a sound's noise depends on what was made before it in the same run.
 */
using static Sounds.Tone;

namespace Sounds;

/// <summary>The short sounds, by the name of their file.</summary>
internal static class Effects
{
    /// <summary>
    /// Every call must build a new room, because Room.Finish mixes and scales the room's own arrays
    /// in place.
    /// </summary>
    public static readonly Dictionary<string, Func<Room>> All = new()
    {
        ["click"] = () => One(0.12, t => t.Add(Glide(900, 620, 0.03), Fall(0.07)).AddNoise(_ => 3000, Fall(0.02, 0.15)), 0.05),
        ["back"] = () => One(0.16, t => t.Add(Glide(620, 400, 0.06), Fall(0.11)), 0.05),
        ["error"] = () => One(0.4, t => t.Add(_ => 220, Fall(0.2), Triangle).Add(_ => 185, Fall(0.28), Triangle, 0.12), 0.08),
        ["hit"] = () => One(0.22, t => t.Add(Glide(240, 70, 0.08), Fall(0.16)).AddNoise(Glide(2600, 500, 0.08), Fall(0.09, 0.9)), 0.05),
        ["crit"] = () => One(0.5, t => t.Add(Glide(330, 55, 0.12), Fall(0.3)).AddNoise(Glide(5000, 600, 0.12), Fall(0.16)).AddBell(1320, 0.35, 0.4), 0.15),
        ["heal"] = () => Notes(1.1, 0.07, 0.4, "C5 E5 G5 C6"),
        ["cast-fire"] = () => One(0.9, t => t.AddNoise(Glide(300, 1500, 0.35), Swell(0.25, 0.85, 0.5), 0.9).Add(Glide(80, 190, 0.35), Swell(0.15, 0.7, 0.5, 0.5), Triangle), 0.2),
        ["cast-water"] = () => Drops(),
        ["cast-wind"] = () => One(1.0, t => t.AddNoise(s => 700 + 900 * Math.Sin(s * 5), Swell(0.3, 0.95, 0.5), 0.25).AddNoise(Glide(1400, 3800, 0.7), Swell(0.4, 0.9, 0.4, 0.4), 0.2), 0.3),
        ["cast-earth"] = () => One(0.8, t => t.Add(Glide(95, 42, 0.4), Fall(0.7)).AddNoise(_ => 240, s => Fall(0.6)(s) * (0.6 + 0.4 * Math.Sin(s * 90)), 0.8).AddNoise(_ => 900, Fall(0.12, 0.5)), 0.15),
        ["coin"] = () => One(0.5, t => t.AddBell(1568, 0.6, 0.25).AddBell(2093, 0.8, 0.5, 0.06), 0.12),
        ["level-up"] = () => Notes(1.5, 0.1, 0.7, "G4 C5 E5 G5 C6 E6"),
        ["summon"] = () => Summon(),
        ["lantern-1"] = () => Lantern("G4", 0.5),
        ["lantern-2"] = () => Lantern("B4", 0.6),
        ["lantern-3"] = () => Lantern("D5", 0.7),
        ["lantern-4"] = () => Lantern("G5", 0.9),
        ["lantern-5"] = () => Lantern("B5", 1.2),
        ["reveal-1"] = () => Notes(0.9, 0.09, 0.5, "C5 G5"),
        ["reveal-2"] = () => Notes(1.1, 0.09, 0.6, "C5 E5 G5"),
        ["reveal-3"] = () => Notes(1.4, 0.09, 0.8, "C5 E5 A5 C6"),
        ["reveal-4"] = () => Notes(1.8, 0.085, 1.1, "A4 C5 E5 A5 C6 E6"),
        ["reveal-5"] = () => Notes(2.6, 0.08, 1.6, "C4 G4 C5 E5 G5 B5 D6 G6", 0.35),
        ["victory"] = () => Fanfare(2.8, 0.16, "G4 G4 G4 C5 - G4 C5 E5 - - C5 E5 G5"),
        ["defeat"] = () => Fanfare(2.6, 0.3, "E4 D4 C4 A3 - A3"),
    };

    /// <summary>
    /// The echo serves twice: as the seconds that the room lasts beyond the tone, and as the share
    /// of the tone that is sent into the echo. "click", with 0.12 and 0.05, lasts 0.17 s and sends
    /// 5%.
    /// </summary>
    private static Room One(double seconds, Action<Tone> write, double echo)
    {
        var tone = new Tone(seconds);
        write(tone);
        var room = new Room(seconds + echo, loops: false);
        room.Put(tone, echo: echo);
        return room;
    }

    /// <summary>
    /// Bells strike a step apart, each louder than the last and on the other side. "heal" starts
    /// its four at 0, 0.07, 0.14 and 0.21 s, with loudness 0.6, 0.7, 0.8 and 0.9, at -0.3 and 0.3
    /// in turn. Exactly one space must part the names, since Pitch fails on an empty one.
    /// </summary>
    private static Room Notes(double seconds, double step, double length, string notes, double echo = 0.25)
    {
        var room = new Room(seconds, loops: false);
        string[] names = notes.Split(' ');
        for (int i = 0; i < names.Length; i++)
            room.Put(new Tone(length * 1.2).AddBell(Pitch(names[i]), 0.6 + 0.4 * i / names.Length, length), i * step, (i % 2 - 0.5) * 0.6, echo);
        return room;
    }

    /// <summary>
    /// A "-" makes no sound but still takes up a step, because the start is counted from the index
    /// in the list.
    /// </summary>
    private static Room Fanfare(double seconds, double step, string notes)
    {
        var room = new Room(seconds, loops: false);
        string[] names = notes.Split(' ');
        for (int i = 0; i < names.Length; i++)
        {
            if (names[i] == "-") continue;
            // A note lasts 1.6 steps and so reaches into the next one. The last is held for 1.2 s,
            // which works only if the list ends in a note and not in a rest.
            double pitch = Pitch(names[i]), length = i == names.Length - 1 ? 1.2 : step * 1.6;
            var tone = new Tone(length);
            // Three voices slightly out of tune beat against each other and sound like several
            // players. The sine makes their pitch waver about 5 times a second (34 / 2π).
            foreach (double detune in new[] { 0.997, 1, 1.004 })
                tone.Add(t => pitch * detune * (1 + 0.003 * Math.Sin(t * 34)), Swell(0.03, length, length * 0.6, 0.4), Triangle);
            tone.Add(_ => pitch / 2, Swell(0.03, length, length * 0.6, 0.5)).AddPluck(pitch, 0.3, 1);
            room.Put(tone, i * step, 0, 0.3);
        }
        return room;
    }

    /// <summary>
    /// Five drops start 0.075 s apart, at the left, middle and right in turn, and each glides up a
    /// little more than an octave, such as from 500 to 1050. A falling wash of noise lies under
    /// them from 0.05 s on.
    /// </summary>
    private static Room Drops()
    {
        var room = new Room(0.9, loops: false);
        double[] pitches = [500, 720, 610, 900, 780];
        for (int i = 0; i < pitches.Length; i++)
        {
            double pitch = pitches[i];
            room.Put(new Tone(0.2).Add(Glide(pitch, pitch * 2.1, 0.09), Fall(0.16)), i * 0.075, (i % 3 - 1) * 0.5, 0.35);
        }
        room.Put(new Tone(0.7).AddNoise(Glide(900, 350, 0.5), Swell(0.1, 0.65, 0.5, 0.5), 0.5), 0.05);
        return room;
    }

    /// <summary>A knock on wood, and the lantern rings.</summary>
    private static Room Lantern(string note, double length)
    {
        var room = new Room(length + 0.3, loops: false);
        room.Put(new Tone(0.2).Add(Glide(210, 120, 0.06), Fall(0.16, 0.8)).AddNoise(_ => 900, Fall(0.03, 0.3)));
        // The second bell rings a fifth higher (1.5 times the pitch), 0.04 s later and more
        // softly. The room is 0.3 s longer than this tone, which leaves time for the echo.
        room.Put(new Tone(length).AddBell(Pitch(note), 0.7, length).AddBell(Pitch(note) * 1.5, 0.3, length * 0.7, 0.04), echo: 0.35);
        return room;
    }

    private static Room Summon()
    {
        var room = new Room(2.4, loops: false);
        room.Put(new Tone(1.5).Add(Glide(110, 440, 1.3), Swell(1.1, 1.5, 0.25, 0.5), Triangle).AddNoise(Glide(400, 5000, 1.3), Swell(1.2, 1.5, 0.2, 0.4), 0.3), echo: 0.3);
        string[] names = ["A4", "C#5", "E5", "A5", "C#6"];
        // The bells enter at 1.35 s, while the rising tone, which begins to fade at 1.25 s, is
        // still dying away. They spread from -0.6 to 0.6 across the room.
        for (int i = 0; i < names.Length; i++) room.Put(new Tone(1).AddBell(Pitch(names[i]), 0.7, 0.9), 1.35 + i * 0.03, (i - 2) * 0.3, 0.4);
        return room;
    }
}
