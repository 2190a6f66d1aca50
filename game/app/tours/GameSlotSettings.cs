namespace Stellan.Beta;

/// <summary>What makes a formation.</summary>
public enum FormationCategory
{
    Race = 0,
    Job = 1,
}

public sealed partial class SettingHub
{
    [Authored] public GameSlotSettings GameSlot = new();
}

/// <summary>Lanes and parties that screens name directly.</summary>
public sealed class GameSlotSettings : AbstractAsset
{
    /// <summary>The lanes of the home screen.</summary>
    [Authored] public GameSlotDefinition[] tours = [];

    /// <summary>Filling a party by itself begins with an empty one: in tours, trials and roguelike runs.</summary>
    [Authored] public bool tourClearBeforeAutoFill = true, trialClearBeforeAutoFill = true, roguelikeClearBeforeAutoFill = true;

    /// <summary>The formations that go by people, and those that go by job.</summary>
    [Authored] public FormationGroup? raceGroup, jobGroup;

    /// <summary>The saved parties from which trials are fought, in the order of their tabs.</summary>
    [Authored] public LoadoutDefinition[] trialLoadouts = [];

    /// <summary>The party for trials that take one race only.</summary>
    [Authored] public Dictionary<Race, LoadoutDefinition> raceLoadouts = [];

    /// <summary>The party for trials that take one job only.</summary>
    [Authored] public Dictionary<Job, LoadoutDefinition> jobLoadouts = [];

    /// <summary>The party for trials that take one element only.</summary>
    [Authored] public Dictionary<Element, LoadoutDefinition> elementLoadouts = [];

    public override string ID => nameof(GameSlotSettings);

    /// <summary>What players call the lane by, from 1 on; 0 for what is none of home's.</summary>
    public int GetTourNumber(string slotId) => Array.FindIndex(tours, d => d.Id == slotId) + 1;

    public FormationGroup? GetFormationGroup(FormationCategory category) => category switch
    {
        FormationCategory.Race => raceGroup,
        FormationCategory.Job => jobGroup,
        _ => null,
    };

    public bool TryFindFormation(FormationCategory category, IEnumerable<string> characterIds, out Formation? formation) =>
        GetFormationGroup(category)!.TryFindFormation(characterIds, out formation);
}
