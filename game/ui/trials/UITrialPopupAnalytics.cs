namespace Stellan.Beta;

/// <summary>Shows how much each hero has done in a trial.</summary>
public sealed class UITrialPopupAnalytics : Component
{
    /// <summary>Holds the rows.</summary>
    [Authored(Required = true)] public SceneObject container;

    /// <summary>Template of a hero's row.</summary>
    [Authored(Required = true)] public UIAnalysisCharacterContextHolder item;

    /// <summary>Shows the analysis if battles are analysed. Called when the trial has begun.</summary>
    public void Initialize()
    {
        if (!UITrialPopup.useAnalytics || Owner.GetAbove<UITrialPopup>()?.GameSlot?.Manager is not { } battle) return;
        UIAnalysisCharacterContext.Reset();
        foreach (var fighter in battle.PlayerCharacters)
            if (fighter != null) item.Copy(container).SetContext(fighter);
        Owner.ActiveSelf = true;
    }
}
