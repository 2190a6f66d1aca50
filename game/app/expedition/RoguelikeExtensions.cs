/// <summary>Rooms of a run.</summary>
public static class RoguelikeExtensions
{
    /// <summary>A rest needs somebody wounded, a bell somebody fallen.</summary>
    /// <exception cref="NotImplementedException">There is no such kind.</exception>
    public static bool IsSelectable(this RoguelikeRoomType type) => type switch
    {
        RoguelikeRoomType.Restoration => ProjectManager.I.Roguelike.Roster!.Any(static c => c.IsStanding() && c.GetHealthPercent() < 1),
        RoguelikeRoomType.Resurrection => ProjectManager.I.Roguelike.Roster!.Any(static c => c.IsTaken() && !c.IsStanding()),
        RoguelikeRoomType.Battle or RoguelikeRoomType.Defeat or RoguelikeRoomType.Abort or RoguelikeRoomType.Escape or RoguelikeRoomType.Victory => true,
        _ => throw new NotImplementedException($"room type {type}"),
    };

    /// <summary>Puts the rooms' cards into the parent, in place of what is there.</summary>
    public static void Render(this IReadOnlyList<RoguelikeRoomSaveData> rooms, SceneObject parent)
    {
        parent.DestroyChildren(0);
        foreach (var room in rooms) room.Render(parent);
    }
}
