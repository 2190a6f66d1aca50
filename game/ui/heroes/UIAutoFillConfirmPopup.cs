namespace Stellan.Beta;

/// <summary>A party screen that can fill its party by itself.</summary>
public interface IAutoFill
{
    /// <summary>The player doesn't want to be asked; remembered.</summary>
    bool SkipAutoFillConfirmPopup { get; set; }

    /// <summary>What filling it now would do.</summary>
    PartyChange FindChange();

    void AutoFill();
}

public readonly record struct UIAutoFillConfirmRegistry(SceneObject Prefab, IAutoFill canvas) : IUICanvasRegistry;

/// <summary>Asks before somebody has to leave a party that is filled, and whether to ask again.</summary>
public sealed class UIAutoFillConfirmPopup : AbstractUIPopupCanvas<UIAutoFillConfirmPopup, UIAutoFillConfirmRegistry>
{
    /// <summary>Where lanes, trials, the expedition and the arena remember that the player doesn't want to be asked.</summary>
    internal const string LaneKey = LaneExchange.NoQuestionsKey, TrialKey = "TrialDetail.AutoFillConfirm", ExpeditionKey = "RoguelikeBattle.AutoFillConfirm", ArenaKey = "ArenaRoster.AutoFillConfirm";

    /// <summary>On: don't ask again.</summary>
    [Authored(Required = true)] public Toggle toggle;

    /// <summary>Show who comes and who leaves.</summary>
    [Authored(Required = true)] public UIHeroRow comers, leavers;

    /// <summary>Says what that is worth, and by what formations.</summary>
    [Authored(Required = true)] public Label message, formations;

    public void OnConfirmClick()
    {
        if (!IsActive) return;
        IsActive = false;
        Registry.canvas.AutoFill();
    }

    public void OnToggleClick()
    {
        if (IsActive) Registry.canvas.SkipAutoFillConfirmPopup = toggle.IsOn;
    }

    protected override void ConstructPopup() => launchAction += () =>
    {
        toggle.SetSilently(Registry.canvas.SkipAutoFillConfirmPopup);
        var change = Registry.canvas.FindChange();
        comers.Show(change.Comers);
        leavers.Show(change.Leavers);
        message.Text = change.DescribeScore();
        formations.Text = change.DescribeReason();
    };
}
