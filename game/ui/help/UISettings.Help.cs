namespace Stellan.Beta;

// Pages that explain something.
public sealed partial class UISettings
{
    /// <summary>What to do after a defeat; elements, peoples, jobs, and the calling of heroes.</summary>
    [Authored] public Lazy<UIHelpPopup?>? defeatHelpPopup, elementHelpPopup, raceHelpPopup, jobHelpPopup, summonHelpPopup;

    public void OpenGenericHelpPopup(UIHelpPopup template) => UIHelpPopup.Open(new UIHelpRegistry(template.Owner));

    public void OpenDefeatHelpPopup() => OpenDefeatHelpPopup(null);

    /// <summary>Free places in the lost trial's party come first.</summary>
    public void OpenDefeatHelpPopup(GameStageLevel? lostTrial, bool wasClose = false, bool wasLate = false) => OpenHelp(defeatHelpPopup, lostTrial, wasClose, wasLate);

    public void OpenElementHelpPopup() => OpenHelp(elementHelpPopup);

    public void OpenRaceHelpPopup() => OpenHelp(raceHelpPopup);

    public void OpenJobHelpPopup() => OpenHelp(jobHelpPopup);

    public void OpenSummonHelpPopup() => OpenHelp(summonHelpPopup);

    private static void OpenHelp(Lazy<UIHelpPopup?>? page, GameStageLevel? lostTrial = null, bool wasClose = false, bool wasLate = false) => UIHelpPopup.Open(new UIHelpRegistry(Template(page), lostTrial, wasClose, wasLate));
}
