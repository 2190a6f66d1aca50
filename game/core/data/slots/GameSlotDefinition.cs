using Corvane.Halcyte.Components;

namespace Corvane.Halcyte.FactoryTypes;

public static class GameSlotSaveData
{
    public const string IsUnlockedKey = "u";
    public const string StageIdKey = "s";
    public const string StageLevelIndexKey = "l";
}

/// <summary>Design data of one battle lane. Its context tells what it is for.</summary>
public sealed class GameSlotDefinition : AbstractInstanceDefinitionKeyValueBased<GameSlotDefinition>
{
    public const string StaticTypeName = "GameSlot";

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>How many places its party has.</summary>
    [Authored] public int rosterLimit;

    /// <summary>Keeps its stage and party.</summary>
    [Authored] public bool isPersistent;

    /// <summary>Where its battles take place.</summary>
    [Authored] public Vector3 position;

    /// <summary>Looks at its battles.</summary>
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
