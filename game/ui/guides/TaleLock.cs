namespace Stellan.Beta;

/// <summary>Says what releases a tale that is still closed.</summary>
internal static class TaleLock
{
    /// <summary>The goal by its name while the player follows it. A later one only by its distance: its name may sound like something done long ago, and it counts from its turn on.</summary>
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
