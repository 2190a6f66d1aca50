namespace Stellan.Beta;

/// <summary>After a defeat, a way to become stronger: it closes all popups and displays and goes there.</summary>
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
        Later = 7,
    }

    /// <summary>Where it leads.</summary>
    [Authored] public ItemType type;

    /// <summary>Says where it leads.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Shows what can be raised.</summary>
    [Authored(Required = true)] public Image picture;

    private PartyRise? _rise;
    private PartyOutlook? _outlook;

    /// <summary>What it leads to; hidden when there is nothing.</summary>
    public void Show(PartyRise? rise)
    {
        // What there is changes while the player reads: a click that comes late meant what stood there.
        if (_rise != null && _rise.Name != rise?.Name) Pointer.IgnoreLate(Owner);
        _rise = rise;
        if (rise == null) return;
        text.SetKey("Help.Defeat.Rise", rise.Name, $"{rise.Gain:N0}", rise.Bill);
        picture.Sprite = rise.Picture;
    }

    /// <summary>The same for a step that waits for what keys fetch today.</summary>
    public void Show(PartyOutlook? outlook)
    {
        Show(outlook?.Later);
        if (outlook is { Lack: var (currency, amount), Later: { } step }) text.SetKey("Help.Defeat.Later", CurrencyWords.Write(currency, amount), step.Name, $"{step.Gain:N0}");
        _outlook = outlook;
    }

    public void OnClick()
    {
        var router = SettingHub.I.UI;
        var lost = Owner.GetAbove<UIHelpPopup>()!.LostTrial;
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Popup));
        if (type == ItemType.Party)
        {
            // What it was opened from stays behind it. The party that has lost stands there until the player takes the better one.
            router.OpenTrialDetailDisplay(lost!);
            UITrialDetailDisplay.I!.AutoFillClick();
            return;
        }
        if (type == ItemType.Rise)
        {
            _rise!.Open();
            return;
        }
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
        switch (type)
        {
            case ItemType.Later: _outlook!.OpenSource(); break;
            case ItemType.Tours: router.OpenToursWindow(); break;
            case ItemType.Shrine: router.OpenShrineWindow(0); break;
            case ItemType.Store: router.OpenStoreWindow(); break;
            case ItemType.Sanctum: AbstractSectorGuideData.Open(SectorType.Sanctum); break;
            case ItemType.Hall: AbstractSectorGuideData.Open(SectorType.Hall); break;
        }
    }
}
