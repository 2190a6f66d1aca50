namespace Stellan.Alpha;

/// <summary>Quest: reach a floor of the expeditions, once.</summary>
public sealed class RoguelikeFloorQuestAsset : AbstractQuestAsset
{
    /// <summary>Index of the floor.</summary>
    [Authored(Min = 0)] public int index;

    /// <summary>Picture behind the floor's name.</summary>
    [Authored] public Sprite? background;

    /// <summary>Icon of the quest.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text key of the floor's name.</summary>
    [Authored(Required = true), TextKey] public string nameKey = "";

    public override QuestCategory Category => QuestCategory.Roguelike;

    public override QuestType Type => QuestType.Achievement;

    public override int Max => 1;

    public override bool HasReward => true;

    public override AbstractQuest GetScript() => new RoguelikeFloorQuest(this);
}

public sealed class RoguelikeFloorQuest(RoguelikeFloorQuestAsset asset) : AbstractQuest(asset)
{
    public int index => asset.index;

    public Sprite? background => asset.background;

    public Sprite? icon => asset.icon;

    public string nameKey => asset.nameKey;

    protected override void OnInitialize() => Count<RoguelikeMaxIndexUpdatedEvent>(e => Deeds.If(index <= e.next));
}
