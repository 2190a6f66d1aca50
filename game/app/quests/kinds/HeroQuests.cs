namespace Stellan.Alpha;

/// <summary>Levels that heroes rise.</summary>
public sealed class LevelUpQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new LevelUpQuest(this);
}

public sealed class LevelUpQuest(LevelUpQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountLevels();
}

/// <summary>Levels that heroes rise, without end.</summary>
public sealed class LevelUpAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    public override AbstractQuest GetScript() => new LevelUpAccumulateQuest(this);
}

public sealed class LevelUpAccumulateQuest(LevelUpAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountLevels();
}

/// <summary>Heroes called.</summary>
public sealed class SummonQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new SummonQuest(this);
}

public sealed class SummonQuest(SummonQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountSummons();
}

/// <summary>Heroes called, without end.</summary>
public sealed class SummonAccumulateQuestAsset : AbstractCountAccumulateQuestAsset
{
    public override AbstractQuest GetScript() => new SummonAccumulateQuest(this);
}

public sealed class SummonAccumulateQuest(SummonAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountSummons();
}

/// <summary>Heroes called who come with one grade.</summary>
public sealed class SummonGradeQuestAsset : AbstractCountQuestAsset
{
    /// <summary>Only heroes who come with exactly this grade count.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new SummonGradeQuest(this);
}

public sealed class SummonGradeQuest(SummonGradeQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountSummons(asset.grade);
}

/// <summary>Heroes called who come with one grade, without end.</summary>
public sealed class SummonGradeAccumulateQuestAsset : AbstractCountAccumulateQuestAsset
{
    /// <summary>Only heroes who come with exactly this grade count.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new SummonGradeAccumulateQuest(this);
}

public sealed class SummonGradeAccumulateQuest(SummonGradeAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountSummons(asset.grade);
}

/// <summary>One kind of upgrade of heroes.</summary>
public sealed class UpgradeQuestAsset : AbstractCountQuestAsset
{
    /// <summary>Which upgrade counts.</summary>
    [Authored] public CharacterUpgradeType upgradeType;

    public override AbstractQuest GetScript() => new UpgradeQuest(this);
}

public sealed class UpgradeQuest(UpgradeQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountUpgrades(asset.upgradeType);
}

/// <summary>One kind of upgrade of heroes, without end.</summary>
public sealed class UpgradeAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>Which upgrade counts.</summary>
    [Authored] public CharacterUpgradeType upgradeType;

    public override AbstractQuest GetScript() => new UpgradeAccumulateQuest(this);
}

public sealed class UpgradeAccumulateQuest(UpgradeAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountUpgrades(asset.upgradeType);
}

/// <summary>Heroes of one tier who reach one grade, without end.</summary>
public sealed class GradeAchieveAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>Only heroes of this tier count.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>The grade that they have to reach.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new GradeAchieveAccumulateQuest(this);
}

public sealed class GradeAchieveAccumulateQuest(GradeAchieveAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => Count<CharacterUpgradeEvent>(e => Deeds.If(e.CharacterGrade == asset.grade
        && CharacterFactory.Instance.Instances.TryGetValue(e.CharacterId, out var character) && character.Tier?.level == asset.tier.level));
}

/// <summary>A lane that gets a hero.</summary>
public sealed class SetSlotQuestAsset : AbstractTypedQuestAsset
{
    /// <summary>The lane that has to get somebody.</summary>
    [Authored(Required = true)] public GameSlotDefinition targetSlot;

    public override int Max => 1;

    public override AbstractQuest GetScript() => new SetSlotQuest(this);
}

public sealed class SetSlotQuest(SetSlotQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => Count<CharacterSetSlotEvent>(e => Deeds.If(e.GameSlotId == asset.targetSlot.Id && GameSlotFactory.Instance.Instances[e.GameSlotId].HasCharacters));
}
