using System.Diagnostics;

namespace Autoplay;

/// <summary>
/// Presses "Best party" in one lane after the other and confirms, until no lane changes any more. Writes what each question promised and
/// the score that the lane's page shows afterwards.
/// </summary>
public sealed class Parties(HeadlessHost host, Script script)
{
    private const int MostRounds = 6;
    private const double SecondsToOpen = 1;

    /// <summary>Returns whether the last round changed nothing.</summary>
    public bool Settle(TextWriter table)
    {
        bool hasChanged = true;
        for (int round = 1; hasChanged && round <= MostRounds; round++)
        {
            hasChanged = false;
            foreach (var lane in GameSlotFactory.Instance.Tours.Where(static l => l.HasCharacters)) hasChanged |= Press(lane, round, table);
        }
        return !hasChanged;
    }

    private bool Press(GameSlot lane, int round, TextWriter table)
    {
        string[] before = Read();
        var progress = LaneProgress.Of(lane)!;
        SettingHub.I.UI.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        host.Step(SecondsToOpen);
        int score = progress.ScoreAt(progress.Ahead);
        var watch = Stopwatch.StartNew();
        _ = LaneExchange.Find(lane);
        double cost = watch.Elapsed.TotalMilliseconds;
        script.Tap("Buttons/Fill");
        host.Step(SecondsToOpen);
        string asked = "";
        if (World.Find<UIAutoFillConfirmPopup>() is { IsActive: true } fill)
        {
            asked = fill.message.Text;
            fill.OnConfirmClick();
        }
        else if (World.Find<UIConfirmPopup>() is { IsActive: true } question)
        {
            asked = question.message!.Text;
            question.OnConfirmButtonClick();
        }
        else if (World.FindAll<UIMessageOverlayItem>().Find(static a => a.IsActive) is { title: { } answer }) asked = answer.Text;
        host.Step(SecondsToOpen);
        table.WriteLine($"{round} {lane.GetPlaceNameKey()} {progress.Ahead?.StageLevel + 1} {cost:0.0} ms: "
            + $"{score:N0} -> {progress.ScoreAt(progress.Ahead):N0} of {progress.Ahead?.RecommendedBattleScore:N0} "
            + $"[{asked.Replace("\n", " | ", StringComparison.Ordinal)}]");
        UITourDetailDisplay.I?.OnExitClick();
        host.Step(SecondsToOpen);
        return !before.SequenceEqual(Read());

        string[] Read() => [.. lane.CharacterIds.Select(static id => id ?? "").Order(StringComparer.Ordinal)];
    }
}
