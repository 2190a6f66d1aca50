using Wendmoor.Fablewick;

namespace Stellan.DataBind;

/// <summary>Which upgrades some character could take.</summary>
public sealed class CharacterManagerContext : AbstractManagerContext<ProjectManager.CharacterModule>
{
    private readonly Property<bool> _grade = new(), _skill = new(), _limit = new(), _element = new();

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["HasGradeLevelUpAlert"] = _grade,
        ["HasSkillLevelUpAlert"] = _skill,
        ["HasLimitLevelUpAlert"] = _limit,
        ["HasElementLevelUpAlert"] = _element,
    };

    protected override void Follow(ProjectManager.CharacterModule module, Action refresh) => module.onPropertyChanged += refresh;

    protected override void Refresh()
    {
        _grade.Value = Instance!.HasGradeLevelUpAlert;
        _skill.Value = Instance.HasSkillLevelUpAlert;
        _limit.Value = Instance.HasLimitLevelUpAlert;
        _element.Value = Instance.HasElementLevelUpAlert;
    }
}

/// <summary>Which upgrades some item could take.</summary>
public sealed class ItemManagerContext : AbstractManagerContext<ProjectManager.ItemModule>
{
    private readonly Property<bool> _grade = new(), _limit = new(), _option = new();

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["HasGradeLevelUpAlert"] = _grade,
        ["HasLimitLevelUpAlert"] = _limit,
        ["HasOptionChangeAlert"] = _option,
    };

    protected override void Follow(ProjectManager.ItemModule module, Action refresh) => module.onPropertyChanged += refresh;

    protected override void Refresh()
    {
        _grade.Value = Instance!.HasGradeLevelUpAlert;
        _limit.Value = Instance.HasLimitLevelUpAlert;
        _option.Value = Instance.HasOptionChangeAlert;
    }
}

/// <summary>Whether artifacts can be levelled up or bought, and the command that levels them all.</summary>
public sealed class ArtifactManagerContext : AbstractManagerContext<ProjectManager.ArtifactModule>
{
    private readonly Property<bool> _canLevelUp = new(), _hasStoreAlert = new();

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["CanLevelUp"] = _canLevelUp,
        ["HasStoreAlert"] = _hasStoreAlert,
        ["CompleteAll"] = (Action)(() => Instance!.CompleteAll()),
    };

    protected override void Follow(ProjectManager.ArtifactModule module, Action refresh) => module.onPropertyChanged += refresh;

    protected override void Refresh()
    {
        _canLevelUp.Value = Instance!.CanLevelUp;
        _hasStoreAlert.Value = Instance.HasStoreAlert;
    }
}
