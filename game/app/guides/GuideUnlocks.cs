namespace Stellan.Beta;

/// <summary>Unlocks what belongs to a goal: when it is completed, and again for players who have already passed it.</summary>
internal static class GuideUnlocks
{
    public static void UnlockAll(this GuideSpecData spec, IPingSender sender)
    {
        foreach (var type in Enum.GetValues<GuideAssetInstance.UnlockType>()) spec.Unlock(type, sender);
    }

    public static void Unlock(this GuideSpecData spec, GuideAssetInstance.UnlockType type, IPingSender sender)
    {
        switch (type)
        {
            case GuideAssetInstance.UnlockType.GameSlot when spec.isGameSlotUnlock:
                GameSlotFactory.Instance.Instances[spec.gameSlot!.Id].SetIsUnlocked(true);
                break;
            case GuideAssetInstance.UnlockType.GameStage when spec.isGameStageUnlock:
                OpenStage(GameStageFactory.Instance.Instances[spec.gameStage!.Id], spec.gameStageLevel);
                break;
            case GuideAssetInstance.UnlockType.UI when spec.isUIUnlock:
                PingSystem.Ping(sender, new UIUnlockRequest(spec.uiUnlockType, spec.isUIUnlockValue));
                break;
            case GuideAssetInstance.UnlockType.Dialogue when spec.isDialogueUnlock:
                PingSystem.Ping(sender, new DialogueUnlockRequest(spec.dialogue!.ID));
                break;
            case GuideAssetInstance.UnlockType.Stamp when spec.isStampUnlock:
                // Existing notices aren't news for a new player. They open after the next start of the game.
                if (!ProjectManager.I.ServerNotices.AutoPopup) ProjectManager.I.ServerNotices.GreetedAt = ProjectManager.I.ServerTime.UtcNow;
                ProjectManager.I.Stamp.AutoPopup = true;
                ProjectManager.I.ServerNotices.SetAutoPopup(true);
                ProjectManager.I.ServerEvents.SetAutoPopup(true);
                break;
        }
    }

    /// <summary>
    /// Unlocks a stage up to a level. If the player has won all levels that were unlocked before, the stage moves on to the next one.
    /// </summary>
    private static void OpenStage(GameStage stage, int level)
    {
        stage.SetIsUnlocked(true);
        if (stage.LevelLock >= level) return;
        stage.SetLevelLock(level);
        if (stage.LevelCleared == stage.LevelIndex) stage.SetLevelIndex(stage.LevelIndex + 1);
    }
}
