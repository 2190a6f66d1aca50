namespace Stellan.Beta;

/// <summary>A screen that can fill its party automatically.</summary>
public interface IAutoFill
{
    /// <summary>Whether the player doesn't want to be asked first. The choice is remembered.</summary>
    bool SkipAutoFillConfirmPopup { get; set; }

    /// <summary>Returns what filling the party would change now.</summary>
    PartyChange FindChange();

    void AutoFill();
}

public readonly record struct UIAutoFillConfirmRegistry(SceneObject Prefab, IAutoFill canvas) : IUICanvasRegistry;

/// <summary>Asks before heroes have to leave a party that is filled automatically. The player can choose not to be asked again.</summary>
public sealed class UIAutoFillConfirmPopup : AbstractUIPopupCanvas<UIAutoFillConfirmPopup, UIAutoFillConfirmRegistry>
{
    /// <summary>Keys under which lanes, trials, expeditions and the arena remember that the player doesn't want to be asked.</summary>
    internal const string LaneKey = LaneExchange.NoQuestionsKey, TrialKey = "TrialDetail.AutoFillConfirm", ExpeditionKey = "RoguelikeBattle.AutoFillConfirm", ArenaKey = "ArenaRoster.AutoFillConfirm";

    /// <summary>While it is on, the player isn't asked again.</summary>
    [Authored(Required = true)] public Toggle toggle;

    /// <summary>Show the heroes who come and those who leave.</summary>
    [Authored(Required = true)] public UIHeroRow comers, leavers;

    /// <summary>Say how the score and the formations change.</summary>
    [Authored(Required = true)] public Label message, formations;

    /// <summary>Tells the player whether only battle scores count from now on.</summary>
    public static void TellWhoCounts(bool countsScores) => UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(countsScores ? "Party.ClampTier.On" : "Party.ClampTier.Off"), "");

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
