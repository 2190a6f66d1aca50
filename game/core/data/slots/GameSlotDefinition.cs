using Corvane.Halcyte.Components;

namespace Corvane.Halcyte.FactoryTypes;

public static class GameSlotSaveData
{
    public const string IsUnlockedKey = "u";
    public const string StageIdKey = "s";
    public const string StageLevelIndexKey = "l";
}

/// <summary>Design data of a battle lane. Its context determines what the lane is used for.</summary>
public sealed class GameSlotDefinition : AbstractInstanceDefinitionKeyValueBased<GameSlotDefinition>
{
    public const string StaticTypeName = "GameSlot";

    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Number of places in the party.</summary>
    [Authored] public int rosterLimit;

    /// <summary>Whether the lane keeps its stage and party when it stops.</summary>
    [Authored] public bool isPersistent;

    /// <summary>Position of the lane's battles, in world units.</summary>
    [Authored] public Vector3 position;

    /// <summary>Template of the camera that shows the lane's battles.</summary>
    [Authored(Required = true)] public ThemeCamera cameraTemplate;

    public override string TypeName => StaticTypeName;
    public override Sprite? Icon => icon;
    public override string NameKey => $"GameSlot.{Id}.Name";
    public override string DescKey => $"GameSlot.{Id}.Desc";
    public string UnlockConditionKey => $"GameSlot.{Id}.UnlockCondition";
    public string NotUnlockedKey => "System.GameSlot.NotUnlocked";
    public string NoStageKey => "System.GameSlot.NoStage";
    public string NoCharacterKey => "System.GameSlot.NoCharacter";
    public string IsFullKey => "System.GameSlot.IsFull";
    public string AlreadySelectedKey => "System.GameSlot.AlreadySelected";

    public int GetRosterLimit() => rosterLimit;

    public int GetRosterLimit(GameStage stage) => stage.Definition.GetLevel(stage.LevelIndex).RosterLimit;

    public int GetRosterLimit(GameStageLevel? stageLevel) => stageLevel?.RosterLimit ?? rosterLimit;

    public int GetRosterLimit(GameSlot slot) => slot.TryGetStageLevel(out var level) ? level!.RosterLimit : rosterLimit;

    public UserDataChunkItem CreateSaveData()
    {
        var item = UserDataChunkItem.CreateItem(Id);
        for (int i = 0; i < rosterLimit; i++) item.ls.Add("");
        return item;
    }

    internal void TestToggleUnlock()
    {
        if (App.HasSingleton && App.Instance.IsPlaying && GameSlotFactory.Instance.Instances.TryGetValue(Id, out var slot)) slot.SetIsUnlocked(!slot.IsUnlocked);
    }
}
