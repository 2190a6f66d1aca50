/*
 * Reads picture files through a worker and hands each outcome to a queue of answers. GetPicture
 * asks Faults for a failure and a delay, and Read turns each refusal into null bytes with a
 * message. A success carries the bytes and an empty message.
 */
using System.Text.RegularExpressions;

namespace Services;

/// <summary>Pictures in the server's content folder. They are requested by their file names; addresses and paths are refused.</summary>
internal sealed partial class EmbeddedPictures(string folder, SerialWorker worker, AnswerQueue answers, Faults faults) : IPictures
{
    private const long LargestFile = 4 * 1024 * 1024;

    [GeneratedRegex(@"^[A-Za-z0-9_-]{1,64}\.(png|jpg|webp)$")]
    private static partial Regex PlainName { get; }

    public void GetPicture(string path, Action<byte[]?, string> onDone)
    {
        var failure = faults.TakeAnswer(nameof(GetPicture));
        (byte[]? Bytes, string Error) answer = (null, failure?.Message ?? "");
        // The work and the callback share the captured answer, so the callback has to run after
        // the work. If Faults gave a failure, the disk isn't touched and its message stays in the
        // answer.
        var work = worker.Run(() => answer = failure == null ? Read(path) : answer);
        answers.Add(work, () => onDone(answer.Bytes, answer.Error), faults.TakeDelay(nameof(GetPicture)));
    }

    private (byte[]?, string) Read(string name)
    {
        if (!PlainName.IsMatch(name))
            return (null, "not a picture's name");
        var file = new FileInfo(Path.Combine(folder, name));
        if (!file.Exists)
            return (null, "not found");
        // Checking the length first keeps a larger file from being loaded into memory. Exactly 4
        // MiB still passes.
        if (file.Length > LargestFile)
            return (null, "too large");
        try
        {
            return (File.ReadAllBytes(file.FullName), "");
        }
        catch (IOException e)
        {
            return (null, e.Message);
        }
    }
}
