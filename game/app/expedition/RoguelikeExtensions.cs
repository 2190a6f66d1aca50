/// <summary>Helper methods for the rooms of an expedition.</summary>
public static class RoguelikeExtensions
{
    /// <summary>Returns whether a room of this type is of use now: a rest needs a wounded hero, a resurrection a fallen one.</summary>
    /// <exception cref="NotImplementedException">The type is unknown.</exception>
    public static bool IsSelectable(this RoguelikeRoomType type) => type switch
    {
        RoguelikeRoomType.Restoration => ProjectManager.I.Roguelike.Roster!.Any(static c => c.IsStanding() && c.GetHealthPercent() < 1),
        RoguelikeRoomType.Resurrection => ProjectManager.I.Roguelike.Roster!.Any(static c => c.IsTaken() && !c.IsStanding()),
        RoguelikeRoomType.Battle or RoguelikeRoomType.Defeat or RoguelikeRoomType.Abort or RoguelikeRoomType.Escape or RoguelikeRoomType.Victory => true,
        _ => throw new NotImplementedException($"room type {type}"),
    };

    /// <summary>Replaces the parent's children with the cards of the rooms.</summary>
    public static void Render(this IReadOnlyList<RoguelikeRoomSaveData> rooms, SceneObject parent)
    {
        parent.DestroyChildren(0);
        foreach (var room in rooms) room.Render(parent);
    }
}
