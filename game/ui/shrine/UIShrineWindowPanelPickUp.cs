namespace Stellan.Beta;

/// <summary>Shows the character that the server makes likelier for a while, with a banner of its own.</summary>
public sealed class UIShrineWindowPanelPickUp : Component
{
    /// <summary>One of the two shrines of featured characters.</summary>
    [Authored] public ShrineType shrineType = ShrineType.NormalPickUp;

    /// <summary>Grows by one with every draw.</summary>
    [Authored(Required = true)] public CurrencyDefinition mileage;

    private readonly Ticker _looks = new(60);
    private string characterId = "";
    private UIShrineWindowPanelPickUpController? _banner;

    /// <summary>The banner stays as long as the character does.</summary>
    public void Refresh()
    {
        var settings = SettingHub.I.Character;
        if (shrineType is not (ShrineType.NormalPickUp or ShrineType.SpecialPickUp))
        {
            Log.Error($"Invalid shrine type: {shrineType}");
            return;
        }
        string key = shrineType == ShrineType.NormalPickUp ? settings.normalPickUpCharacterId : settings.specialPickUpCharacterId;
        string id = FablewickTitleDatabase.Instance.GetString(key, "");
        if (id == characterId)
        {
            // It may stay longer than was said.
            _banner?.ShowEnd(shrineType);
            return;
        }
        characterId = id;
        Owner.DestroyChildren();
        _banner = null;
        if (settings.TryGetItem(id, out var controller)) (_banner = controller!.Copy(Owner)).Refresh(shrineType, mileage);
        else Log.Error($"Invalid character id: {id}");
    }

    protected override void OnEnable()
    {
        Refresh();
        _looks.Hurry();
    }

    /// <summary>Whoever plays past its last day gets the next character, but not while a summon still lies over the banner.</summary>
    protected override void OnFrame()
    {
        if (_banner is not { IsOver: true } || ProjectManager.I.UI.TargetEscape is not UIShrineWindow || !_looks.Tick()) return;
        FablewickTitleDatabase.Instance.LoadTitleData(_ =>
        {
            if (Exists) Refresh();
        });
    }
}

/// <summary>The banner of one featured character, with the summons that may bring it.</summary>
public sealed class UIShrineWindowPanelPickUpController : Component
{
    /// <summary>How long the character is still featured.</summary>
    [Authored(Required = true)] public UntilChip endDateText;

    /// <summary>The buttons that summon, each so many times.</summary>
    [Authored] public UIShrineWindowPanelBasicItem[] items = [];

    /// <summary>The reward for many of them.</summary>
    [Authored(Required = true)] public UIShrineWindowPanelBasicMileage mileage;

    public bool IsOver => endDateText.countdown.Until <= ProjectManager.I.ServerTime.UtcNow;

    public void Refresh(ShrineType shrineType, CurrencyDefinition mileageDefinition)
    {
        ((RectShape)Transform).Stretch();
        ShowEnd(shrineType);
        foreach (var item in items) item.SetShrine(shrineType, mileageDefinition);
        mileage.SetShrine(shrineType, mileageDefinition);
    }

    public void ShowEnd(ShrineType shrineType)
    {
        var settings = SettingHub.I.Character;
        endDateText.Show(FablewickTitleDatabase.Instance.GetString(shrineType == ShrineType.NormalPickUp ? settings.normalPickUpEndDate : settings.specialPickUpEndDate, ""));
    }
}
