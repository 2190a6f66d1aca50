namespace Stellan.Beta;

/// <summary>The property of characters on which a formation depends.</summary>
public enum FormationCategory
{
    Race = 0,
    Job = 1,
}

public sealed partial class SettingHub
{
    [Authored] public GameSlotSettings GameSlot = new();
}

/// <summary>Lanes and parties that screens refer to directly.</summary>
public sealed class GameSlotSettings : AbstractAsset
{
    /// <summary>The lanes of the home screen.</summary>
    [Authored] public GameSlotDefinition[] tours = [];

    /// <summary>Whether automatic filling starts with an empty party: in lanes, in trials and on expeditions.</summary>
    [Authored] public bool tourClearBeforeAutoFill = true, trialClearBeforeAutoFill = true, roguelikeClearBeforeAutoFill = true;

    /// <summary>The formations that depend on races, and those that depend on jobs.</summary>
    [Authored] public FormationGroup? raceGroup, jobGroup;

    /// <summary>The saved parties for trials, in the order of their tabs.</summary>
    [Authored] public LoadoutDefinition[] trialLoadouts = [];

    /// <summary>The party for trials that allow only one race.</summary>
    [Authored] public Dictionary<Race, LoadoutDefinition> raceLoadouts = [];

    /// <summary>The party for trials that allow only one job.</summary>
    [Authored] public Dictionary<Job, LoadoutDefinition> jobLoadouts = [];

    /// <summary>The party for trials that allow only one element.</summary>
    [Authored] public Dictionary<Element, LoadoutDefinition> elementLoadouts = [];

    public override string ID => nameof(GameSlotSettings);

    /// <summary>Returns the number by which players know the lane, from 1. 0 if it isn't one of the home screen's lanes.</summary>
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
