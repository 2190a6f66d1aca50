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
    }

    /// <summary>Where it leads.</summary>
    [Authored] public ItemType type;

    /// <summary>Says where it leads.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Shows what can be raised.</summary>
    [Authored(Required = true)] public Image picture;

    private PartyWay? _way;

    /// <summary>What it leads to; hidden when there is nothing.</summary>
    public void Show(PartyWay? way)
    {
        // What there is changes while the player reads: a click that comes late meant what stood there.
        if (_way != null && (_way.Step.Name, _way.Lack == null) != (way?.Step.Name, way?.Lack == null)) Pointer.IgnoreLate(Owner);
        _way = way;
        if (way == null) return;
        var step = way.Step;
        if (way.Lack is var (currency, amount)) text.SetKey(way.IsForToday ? "Help.Defeat.Later" : "Help.Defeat.Gather", CurrencyWords.Write(currency, amount), step.Name, $"{step.Gain:N0}");
        else text.SetKey(step.IsLuck ? "Help.Defeat.Luck" : "Help.Defeat.Rise", step.Name, $"{step.Gain:N0}", step.Bill);
        picture.Sprite = step.Picture;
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
        // What is fetched opens over home.
        if (type != ItemType.Rise || _way!.Lack != null) PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
        switch (type)
        {
            case ItemType.Rise: _way!.Open(); break;
            case ItemType.Tours: router.OpenToursWindow(); break;
            case ItemType.Shrine: router.OpenShrineWindow(0); break;
            case ItemType.Store: router.OpenStoreWindow(); break;
            case ItemType.Sanctum: AbstractSectorGuideData.Open(SectorType.Sanctum); break;
            case ItemType.Hall: AbstractSectorGuideData.Open(SectorType.Hall); break;
        }
    }
}
