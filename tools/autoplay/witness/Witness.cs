using System.Text.RegularExpressions;
using Corvane.Halcyte.AppComponents;

namespace Autoplay;

/// <summary>
/// Watches the game while it is played, and reports each contradiction between what its screens say and what has happened: once, with the
/// time and a picture.
/// </summary>
public sealed partial class Witness
{
    private readonly Rule[] _rules;
    private HashSet<string> _known = [];
    private readonly TextWriter? _report;
    private readonly string? _folder;

    /// <param name="report">Receives a line for each contradiction.</param>
    /// <param name="folder">Folder for the pictures.</param>
    /// <param name="mindsGoals">Whether the player pursues the game's goals, so that <see cref="GoalRule"/> applies.</param>
    public Witness(TextWriter? report = null, string? folder = null, bool mindsGoals = false)
    {
        (_report, _folder) = (report, folder);
        _rules =
        [
            new AnswerRule(this), new BoundRule(this), new ClosedRule(this), new FightRule(this), new GainRule(this),
            new LessonRule(this), new MarkRule(this), new PurseRule(this), new SpoilsRule(this),
        ];
        if (mindsGoals) _rules = [.. _rules, new GoalRule(this)];
    }

    /// <summary>All contradictions that were reported, over all runs.</summary>
    public List<string> Findings { get; private init; } = [];

    /// <summary>The topmost page, or the window if no page is open: the one that the player reads.</summary>
    public static AbstractUICanvas? Top => FindTop(static _ => true);

    /// <summary>The topmost page, or the window, without counting the layer of a lesson's hand.</summary>
    public static AbstractUICanvas? Page => FindTop(static c => c is not UIGuideOverlay);

    /// <summary>All canvases that are open now.</summary>
    public static List<AbstractUICanvas> Open => World.FindAll<AbstractUICanvas>().FindAll(static c => c.IsActive);

    private static bool IsPlaying => App.HasSingleton && App.Instance.IsPlaying && !Application.IsQuitting;

    /// <summary>Returns a witness that shares the findings of this one but doesn't check goals.</summary>
    public Witness Assist() => new(_report, _folder) { Findings = Findings, _known = _known };

    /// <summary>Begins to watch a run. Needed for each run, because its world starts without listeners.</summary>
    public void Begin()
    {
        Pointer.Pressing += Press;
        foreach (var rule in _rules) rule.Begin();
    }

    public void Look()
    {
        if (!IsPlaying) return;
        foreach (var rule in _rules) rule.Look();
    }

    public void Tell(string what)
    {
        if (!_known.Add(Number().Replace(what, "#"))) return;
        Findings.Add(what);
        _report?.WriteLine($"{ProjectManager.I.ServerTime.UtcNow:MMM d HH:mm:ss}, {Top?.Name}, goal {ProjectManager.I.Guide.Current?.AssetID}: {what}");
        if (_folder == null) return;
        Directory.CreateDirectory(_folder);
        File.WriteAllBytes(Path.Combine(_folder, $"{Findings.Count:000}.png"), Screen.TakePicture());
    }

    private void Press(SceneObject hit)
    {
        if (!IsPlaying || hit.GetAbove<Control>() is not { IsUsable: true } control) return;
        foreach (var rule in _rules) rule.Press(control.Owner);
    }

    [GeneratedRegex(@"\d[\d,.]*")]
    private static partial Regex Number();

    private static AbstractUICanvas? FindTop(Func<AbstractUICanvas, bool> counts) =>
        Canvas.All.Select(static c => c.Get<AbstractUICanvas>()).OfType<AbstractUICanvas>().Where(counts).LastOrDefault(Script.FindPages().Contains)
        ?? World.FindAll<AbstractUICanvas>().Find(static c => c is { IsActive: true, Type: CanvasType.Window });
}
