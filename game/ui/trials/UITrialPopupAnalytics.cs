namespace Stellan.Beta;

/// <summary>Who did how much in a trial.</summary>
public sealed class UITrialPopupAnalytics : Component
{
    /// <summary>Holds the rows.</summary>
    [Authored(Required = true)] public SceneObject container;

    /// <summary>A fighter's row.</summary>
    [Authored(Required = true)] public UIAnalysisCharacterContextHolder item;

    /// <summary>The trial has begun. Stays hidden unless battles are analysed.</summary>
    public void Initialize()
    {
        if (!UITrialPopup.useAnalytics || Owner.GetAbove<UITrialPopup>()?.GameSlot?.Manager is not { } battle) return;
        UIAnalysisCharacterContext.Reset();
        foreach (var fighter in battle.PlayerCharacters)
            if (fighter != null) item.Copy(container).SetContext(fighter);
        Owner.ActiveSelf = true;
    }
}
