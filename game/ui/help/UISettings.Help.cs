namespace Stellan.Beta;

// Pages that explain something.
public sealed partial class UISettings
{
    /// <summary>Explain what helps after a defeat, and elements, peoples, jobs and the calling of heroes.</summary>
    [Authored] public Lazy<UIHelpPopup?>? defeatHelpPopup, elementHelpPopup, raceHelpPopup, jobHelpPopup, summonHelpPopup;

    public void OpenGenericHelpPopup(UIHelpPopup template) => UIHelpPopup.Open(new UIHelpRegistry(template.Owner));

    public void OpenDefeatHelpPopup() => OpenDefeatHelpPopup(null);

    /// <summary>
    /// Opens the page that helps after a defeat. If the lost trial is known, the advice is about the party that lost, and filling its free
    /// places comes first.
    /// </summary>
    public void OpenDefeatHelpPopup(GameStageLevel? lostTrial, bool wasClose = false, bool wasLate = false) => OpenHelp(defeatHelpPopup, lostTrial, wasClose, wasLate);

    public void OpenElementHelpPopup() => OpenHelp(elementHelpPopup);

    public void OpenRaceHelpPopup() => OpenHelp(raceHelpPopup);

    public void OpenJobHelpPopup() => OpenHelp(jobHelpPopup);

    public void OpenSummonHelpPopup() => OpenHelp(summonHelpPopup);

    private static void OpenHelp(Lazy<UIHelpPopup?>? page, GameStageLevel? lostTrial = null, bool wasClose = false, bool wasLate = false) =>
        UIHelpPopup.Open(new UIHelpRegistry(Template(page), lostTrial, wasClose, wasLate));
}
