using Corvane.EngineTools.LocalizationSystem;
using Corvane.Halcyte.FactorySheetTypes;

namespace Autoplay;

/// <summary>Checks that the lanes gain what the question before "Raise all" has promised.</summary>
public sealed class GainRule(Witness witness) : Rule(witness)
{
    /// <summary>Time, in real seconds, until the scores of all heroes are up to date.</summary>
    private const double SecondsToRise = 0.2;

    private double _until;
    private string? _promise;
    private List<Lane> _lanes = [];

    private sealed record Lane(string Name, GameStageLevel? Level, Character[] Party)
    {
        private readonly int _before = PartyWorth.ScoreAt(Level, Party);

        public int Gain => PartyWorth.ScoreAt(Level, Party) - _before;
    }

    public override void Begin() => _promise = null;

    public override void Press(SceneObject target)
    {
        // This question has already been answered and is closing.
        if (target.GetAbove<UIConfirmPopup>() is { IsActive: false }) return;
        _promise = null;
        if (target.Name != "Confirm" || target.GetAbove<UIRaiseQuestion>() is not { } question || !IsAboutScores(question.gains.Text)) return;
        _promise = question.gains.Text;
        _until = Clock.RealSeconds + SecondsToRise;
        _lanes = [.. GameSlotFactory.Instance.Tours.Where(static l => l is { IsUnlocked: true, HasCharacters: true })
            .Select(static l => new Lane(Localization.Get(l.Definition.NameKey), LaneProgress.Of(l)!.Ahead, l.GetParty()))];
    }

    public override void Look()
    {
        if (_promise == null || Clock.RealSeconds < _until) return;
        string gains = string.Join(", ", _lanes.Where(static l => l.Gain > 0).Select(static l => Localization.Get("Upgrade.LaneGain", l.Name, $"{l.Gain:N0}")));
        if (gains == "") gains = Localization.Get("Upgrade.NoGains");
        if (_promise.Replace('\u00A0', ' ') != gains) Tell($"\"Raise all\" promised \"{_promise}\", and what came is \"{gains}\"");
        _promise = null;
    }

    /// <summary>
    /// Returns whether the question promises scores. New limits only help by the levels that the player buys afterwards, and elements don't
    /// change scores.
    /// </summary>
    private static bool IsAboutScores(string promise) =>
        !promise.StartsWith(Localization.Get("Upgrade.GainsByLevels", ""), StringComparison.Ordinal) && !promise.StartsWith(Localization.Get("Upgrade.GainsByElement", ""), StringComparison.Ordinal);
}
