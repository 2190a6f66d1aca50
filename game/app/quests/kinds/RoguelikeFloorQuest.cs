namespace Stellan.Alpha;

/// <summary>A floor of the expeditions, reached once.</summary>
public sealed class RoguelikeFloorQuestAsset : AbstractQuestAsset
{
    /// <summary>The floor that has to be reached, from 0.</summary>
    [Authored(Min = 0)] public int index;

    /// <summary>Lies behind the floor's name.</summary>
    [Authored] public Sprite? background;

    /// <summary>Stands beside the quest.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text key: what the floor is called.</summary>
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
