using System.Text.Json;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Stellan;

namespace Autoplay;

/// <summary>What is noted over all runs of a process: screens that have been open, what came in, and letters with something special.</summary>
public sealed class GameWatch(Witness? witness = null) : IPingReceiver
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    private static readonly string[] All = [.. typeof(AbstractUICanvas).Assembly.GetTypes()
        .Where(static t => t is { IsAbstract: false, ContainsGenericParameters: false } && t.IsSubclassOf(typeof(AbstractUICanvas)))
        .Select(static t => t.Name).Distinct().Order(StringComparer.Ordinal)];

    /// <summary>What most letters bring.</summary>
    private static readonly string[] UsualGifts = ["Gem", "SummonTicket"];

    private readonly HashSet<string> _opened = [];

    public Witness Witness { get; } = witness ?? new Witness();

    public Fights Fights { get; } = new();

    /// <summary>By currency.</summary>
    public Dictionary<string, long> Earned { get; } = [];

    /// <summary>By their titles. Who comes by letter is news himself.</summary>
    public HashSet<string> Letters { get; } = [];

    public long GemsEarned => Earned.GetValueOrDefault("Gem");

    /// <summary>Each world's bus begins empty.</summary>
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

    /// <summary>The classes of all screens that have been open, and of those that have not.</summary>
    public void WriteScreens(string file) =>
        File.WriteAllText(file, JsonSerializer.Serialize(new { opened = All.Where(_opened.Contains), never = All.Where(name => !_opened.Contains(name)) }, Format));
}
