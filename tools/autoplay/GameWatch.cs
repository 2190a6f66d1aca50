using System.Text.Json;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Stellan;

namespace Autoplay;

/// <summary>
/// Collects data over all runs of a process: which screens have been open, what was earned, and which letters brought something special.
/// </summary>
public sealed class GameWatch(Witness? witness = null) : IPingReceiver
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    private static readonly string[] All = [.. typeof(AbstractUICanvas).Assembly.GetTypes()
        .Where(static t => t is { IsAbstract: false, ContainsGenericParameters: false } && t.IsSubclassOf(typeof(AbstractUICanvas)))
        .Select(static t => t.Name).Distinct().Order(StringComparer.Ordinal)];

    /// <summary>Currencies that most letters contain.</summary>
    private static readonly string[] UsualGifts = ["Gem", "SummonTicket"];

    private readonly HashSet<string> _opened = [];

    public Witness Witness { get; } = witness ?? new Witness();

    public Fights Fights { get; } = new();

    /// <summary>Total amounts earned, by currency.</summary>
    public Dictionary<string, long> Earned { get; } = [];

    /// <summary>
    /// Titles of the letters with special contents. Letters that bring a hero are left out, because the hero himself counts as new.
    /// </summary>
    public HashSet<string> Letters { get; } = [];

    public long GemsEarned => Earned.GetValueOrDefault("Gem");

    /// <summary>Subscribes to the message bus. Needed for each run, because its bus starts without listeners.</summary>
    public void Listen()
    {
        Fights.Listen();
        PingSystem.Listen<UICanvasLaunchFinish>(this, message =>
        {
            _opened.Add(message.canvas.GetType().Name);
            return false;
        });
        PingSystem.Listen<CurrencyEarnedEvent>(this, message =>
        {
            Earned[message.CurrencyId] = Earned.GetValueOrDefault(message.CurrencyId) + message.Change;
            return false;
        });
        PingSystem.Listen<MailboxRefreshEvent>(this, _ =>
        {
            foreach (var mail in ProjectManager.I.Mailbox.Mails)
                if (mail.Attachments!.Any(static a => a.item.contentType != MailAttachmentType.Character && !UsualGifts.Contains(a.item.contentId))) Letters.Add($"letter \"{mail.Title}\"");
            return false;
        });
    }

    /// <summary>Writes the class names of all screens that have been open, and of those that haven't.</summary>
    public void WriteScreens(string file) =>
        File.WriteAllText(file, JsonSerializer.Serialize(new { opened = All.Where(_opened.Contains), never = All.Where(name => !_opened.Contains(name)) }, Format));
}
