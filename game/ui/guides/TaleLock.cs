namespace Stellan.Beta;

/// <summary>Says what unlocks a tale.</summary>
internal static class TaleLock
{
    /// <summary>
    /// Names the goal that unlocks the tales if it is the player's current one. For a later goal, only the distance is given, because its
    /// name may sound like something that the player did long ago, although it counts only from its turn on.
    /// </summary>
    public static void Explain(Label label, IEnumerable<DialogueAsset> tales)
    {
        int count = 1;
        for (var goal = ProjectManager.I.Guide.Current?.Asset; goal != null; goal = goal.spec.next, count++)
        {
            if (!goal.spec.isDialogueUnlock || !tales.Contains(goal.spec.dialogue)) continue;
            if (count == 1) label.SetKey("Story.OpensAfter", Localization.Get(goal.decoration.titleKey));
            else label.SetKey("Story.OpensIn", count);
            return;
        }
        label.SetKey("Common.FurtherOn");
    }
}
