namespace Stellan.Beta;

/// <summary>A place in the ranking of expeditions. Its record also contains a date, for which the row has no label.</summary>
public sealed class RoguelikeLeaderboardItemView : AbstractLeaderboardItemView<long>
{
    /// <summary>Raised with the number beside the floor.</summary>
    [Authored] public BindableEvent<string> battleScoreSetter { get; } = new();

    public override void SetExtraData(IReadOnlyList<string>? data) =>
        battleScoreSetter.Invoke(data is [var text, ..] && int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? $"{number:N0}" : Missing);
}
