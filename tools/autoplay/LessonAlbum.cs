namespace Autoplay;

/// <summary>
/// Saves a picture of everything that the game asks for: each line of a dialogue, and each place at which a lesson's hand points. The files
/// are numbered in the order of play.
/// </summary>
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

    /// <summary>Returns what the game asks for; null if it asks for nothing or is still writing a line.</summary>
    private static string? FindAsked() =>
        World.Find<UIDialogueOverlay>() is { IsActive: true } talk ? talk.arrowRect.IsActive ? "line" : null
        : Follower.FindHand() != null ? "hand"
        : Script.Sees("Goal/Take") && Script.FindPages().Count == 0 ? "reward" : null;
}
