namespace Stellan.Alpha;

/// <summary>Quest: raise the levels of heroes.</summary>
public sealed class LevelUpQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new LevelUpQuest(this);
}

public sealed class LevelUpQuest(LevelUpQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountLevels();
}

/// <summary>Endless quest: raise the levels of heroes.</summary>
public sealed class LevelUpAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    public override AbstractQuest GetScript() => new LevelUpAccumulateQuest(this);
}

public sealed class LevelUpAccumulateQuest(LevelUpAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountLevels();
}

/// <summary>Quest: summon heroes.</summary>
public sealed class SummonQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new SummonQuest(this);
}

public sealed class SummonQuest(SummonQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountSummons();
}

/// <summary>Endless quest: summon heroes.</summary>
public sealed class SummonAccumulateQuestAsset : AbstractCountAccumulateQuestAsset
{
    public override AbstractQuest GetScript() => new SummonAccumulateQuest(this);
}

public sealed class SummonAccumulateQuest(SummonAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountSummons();
}

/// <summary>Quest: summon heroes of a certain grade.</summary>
public sealed class SummonGradeQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The grade, which has to match exactly.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new SummonGradeQuest(this);
}

public sealed class SummonGradeQuest(SummonGradeQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountSummons(asset.grade);
}

/// <summary>Endless quest: summon heroes of a certain grade.</summary>
public sealed class SummonGradeAccumulateQuestAsset : AbstractCountAccumulateQuestAsset
{
    /// <summary>The grade, which has to match exactly.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new SummonGradeAccumulateQuest(this);
}

public sealed class SummonGradeAccumulateQuest(SummonGradeAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountSummons(asset.grade);
}

/// <summary>Quest: upgrade heroes in a certain way.</summary>
public sealed class UpgradeQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The type of upgrade.</summary>
    [Authored] public CharacterUpgradeType upgradeType;

    public override AbstractQuest GetScript() => new UpgradeQuest(this);
}

public sealed class UpgradeQuest(UpgradeQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountUpgrades(asset.upgradeType);
}

/// <summary>Endless quest: upgrade heroes in a certain way.</summary>
public sealed class UpgradeAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The type of upgrade.</summary>
    [Authored] public CharacterUpgradeType upgradeType;

    public override AbstractQuest GetScript() => new UpgradeAccumulateQuest(this);
}

public sealed class UpgradeAccumulateQuest(UpgradeAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountUpgrades(asset.upgradeType);
}

/// <summary>Endless quest: raise heroes of a certain tier to a certain grade.</summary>
public sealed class GradeAchieveAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The tier.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>The grade.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new GradeAchieveAccumulateQuest(this);
}

public sealed class GradeAchieveAccumulateQuest(GradeAchieveAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => Count<CharacterUpgradeEvent>(e => Deeds.If(e.CharacterGrade == asset.grade
        && CharacterFactory.Instance.Instances.TryGetValue(e.CharacterId, out var character) && character.Tier?.level == asset.tier.level));

    /// <summary>Each hero reaches the grade only once.</summary>
    protected override int CountLeft() => CharacterFactory.Instance.Definitions.Values.Count(d => d.isPlayer && d.tier?.level == asset.tier.level
        && !(CharacterFactory.Instance.Instances.TryGetValue(d.Id, out var hero) && hero.Grade >= asset.grade));
}

/// <summary>Quest: put a hero into a lane.</summary>
public sealed class SetSlotQuestAsset : AbstractTypedQuestAsset
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotDefinition targetSlot;

    public override int Max => 1;

    public override AbstractQuest GetScript() => new SetSlotQuest(this);
}

public sealed class SetSlotQuest(SetSlotQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => Count<CharacterSetSlotEvent>(e => Deeds.If(e.GameSlotId == asset.targetSlot.Id && GameSlotFactory.Instance.Instances[e.GameSlotId].HasCharacters));
}
