/*
 * Collects the ids of goals whose achieve message arrives between the begin and end messages of a
 * guide activation, for Write to list in one line.
 */
using Corvane.EngineTools.GameEventSystem;
using Stellan;

namespace Autoplay;

/// <summary>Goals that asked for nothing: they were reached when they began.</summary>
public sealed class IdleGoals : IPingReceiver
{
    /// <summary>
    /// Ids are only added, so they pile up over repeated Listen calls, duplicates included.
    /// </summary>
    private readonly List<string> _names = [];
    private bool _isBeginning;

    /// <summary>Each world's bus begins empty.</summary>
    public void Listen()
    {
        PingSystem.Listen<GuideActivateBegin>(this, _ => Note(true));
        PingSystem.Listen<GuideActivateEnd>(this, _ => Note(false));
        PingSystem.Listen<GuideAchieve>(this, message =>
        {
            // An id that arrives after GuideActivateEnd has cleared the flag is skipped.
            if (_isBeginning) _names.Add(message.assetID);
            return false;
        });
    }

    public void Write(TextWriter table) => table.WriteLine($"Goals that were reached when they began: {(_names.Count == 0 ? "none" : string.Join(", ", _names))}.");

    private bool Note(bool isBeginning)
    {
        _isBeginning = isBeginning;
        return false;
    }
}
