namespace Autoplay;

/// <summary>A picture of whatever the game asks for: each line that is said, each place that the hand points at. Their names follow each other as in play.</summary>
public sealed class LessonAlbum(HeadlessHost host, string folder)
{
    private const double SecondsToSettle = 0.7;

    private int _count;

    public void Look()
    {
        if (FindAsked() is not { } asked) return;
        host.Step(SecondsToSettle);
        Directory.CreateDirectory(folder);
        string goal = Wendmoor.Fablewick.ProjectManager.I.Guide.Current?.AssetID ?? "";
        File.WriteAllBytes(Path.Combine(folder, $"{_count++:000}-{goal}-{asked}.png"), Screen.TakePicture());
    }

    /// <summary>Null while nothing is asked, or a line is still being written.</summary>
    private static string? FindAsked() =>
        World.Find<UIDialogueOverlay>() is { IsActive: true } talk ? talk.arrowRect.IsActive ? "line" : null
        : Follower.FindHand() != null ? "hand"
        : Script.Sees("Goal/Take") && Script.FindPages().Count == 0 ? "reward" : null;
}
