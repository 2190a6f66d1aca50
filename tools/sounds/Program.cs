/*
 * Renders the effects and then the music whose names contain the argument, such as all five
 * lanterns for "lantern", and pipes each as raw samples into oggenc. The folder is relative, so
 * the working directory decides where the files go.
 */
using System.Diagnostics;
using Sounds;

// Makes every sound of the game anew: dotnet run --project tools/sounds [-- NAME]. Needs "oggenc" (package vorbis-tools).
string folder = Path.Combine("content", "sounds");
string wanted = args.FirstOrDefault() ?? "";
Directory.CreateDirectory(folder);
foreach (var (name, make) in Effects.All)
    if (name.Contains(wanted)) Write(name, make().Finish(peak: 0.35f), quality: 3);
foreach (var (name, piece) in Piece.All)
    if (name.Contains(wanted)) Write(name, piece.Play().Finish(peak: 0.32f), quality: 4);

void Write(string name, float[][] channels, int quality)
{
    string file = Path.Combine(folder, name + ".ogg");
    // The same samples always give the same file.
    var start = new ProcessStartInfo("oggenc", ["--quiet", "--serial", "1", "--raw", "--raw-bits", "16", "--raw-chan", "2", "--raw-rate", $"{Tone.Rate}", "-q", $"{quality}", "-o", file, "-"]) { RedirectStandardInput = true };
    using var encoder = Process.Start(start)!;
    // Left and right samples alternate, as the encoder is told to expect. Closing the writer ends
    // the encoder's input; this must happen before the wait below, or both would wait for each
    // other.
    using (var raw = new BinaryWriter(encoder.StandardInput.BaseStream))
        for (int i = 0; i < channels[0].Length; i++)
            foreach (var channel in channels) raw.Write((short)(channel[i] * 32767));
    encoder.WaitForExit();
    Console.WriteLine($"{name}: {channels[0].Length / (double)Tone.Rate:0.0} s, {new FileInfo(file).Length / 1024} KB");
}
