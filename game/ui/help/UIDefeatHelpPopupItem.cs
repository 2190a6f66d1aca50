namespace Stellan.Beta;

/// <summary>A button that leads to a way to become stronger after a defeat.</summary>
public sealed class UIDefeatHelpPopupItem : Component, IPingSender
{
    public enum ItemType
    {
        Tours = 0,
        Shrine = 1,
        Store = 2,
        Sanctum = 3,
        Hall = 4,
        Party = 5,
        Rise = 6,
    }

    /// <summary>Where the button leads.</summary>
    [Authored] public ItemType type;

    /// <summary>Describes where the button leads.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Shows the hero or the item that can be raised.</summary>
    [Authored(Required = true)] public Image picture;

    private PartyRise? _step;

    /// <summary>Sets the step to which the button leads. The page hides the button if there is none.</summary>
    public void Show(PartyRise? step)
    {
        Meaning.Set(Owner, (step?.Name, step?.Lack == null));
        _step = step;
        if (step == null) return;
        if (step.Lack is var (currency, amount))
            text.SetKey(step.IsForToday ? "Help.Defeat.Later" : "Help.Defeat.Gather", CurrencyWords.Write(currency.Definition, amount), step.Name, $"{step.Gain:N0}");
        else text.SetKey(step.IsLuck ? "Help.Defeat.Luck" : "Help.Defeat.Rise", step.Name, $"{step.Gain:N0}", CurrencyWords.Write(step.Bill));
        picture.Sprite = step.Thing is Item item ? item.Definition.Icon : step.Riser!.Definition.Icon;
    }

    public void OnClick()
    {
        var router = SettingHub.I.UI;
        var lost = Owner.GetAbove<UIHelpPopup>()!.LostTrial;
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Popup));
        if (type == ItemType.Party)
        {
            // The page from which the help was opened stays open behind the trial. The party that has lost is kept until the player accepts
            // the better one.
            router.OpenTrialDetailDisplay(lost!);
            UITrialDetailDisplay.I!.AutoFillClick();
            return;
        }
        // Places where the player fetches something open over the home screen.
        if (type != ItemType.Rise || _step!.Lack != null) PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
        switch (type)
        {
            case ItemType.Rise: _step!.Open(); break;
            case ItemType.Tours: router.OpenToursWindow(); break;
            case ItemType.Shrine: router.OpenShrineWindow(0); break;
            case ItemType.Store: router.OpenStoreWindow(); break;
            case ItemType.Sanctum: AbstractSectorGuideData.Open(SectorType.Sanctum); break;
            case ItemType.Hall: AbstractSectorGuideData.Open(SectorType.Hall); break;
        }
    }
}
