namespace Stellan.Beta;

/// <summary>Shows the character whom the server makes likelier for a while, on a banner of their own.</summary>
public sealed class UIShrineWindowPanelPickUp : Component
{
    /// <summary>One of the two shrines of featured characters.</summary>
    [Authored] public ShrineType shrineType = ShrineType.NormalPickUp;

    /// <summary>The mileage, which rises by one with every draw.</summary>
    [Authored(Required = true)] public CurrencyDefinition mileage;

    private readonly Ticker _looks = new(60);
    private string characterId = "";
    private UIShrineWindowPanelPickUpController? _banner;

    /// <summary>Shows the banner of the current character. It stays as long as the character is the same.</summary>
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
            // The character may stay longer than announced.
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

    /// <summary>
    /// Loads the next character if the player is still here after the last day of this one, but not while a summon covers the banner.
    /// </summary>
    protected override void OnFrame()
    {
        if (_banner is not { IsOver: true } || ProjectManager.I.UI.TargetEscape is not UIShrineWindow || !_looks.Tick()) return;
        FablewickTitleDatabase.Instance.LoadTitleData(_ =>
        {
            if (Exists) Refresh();
        });
    }
}

/// <summary>The banner of a featured character, with the summons that may bring them.</summary>
public sealed class UIShrineWindowPanelPickUpController : Component
{
    /// <summary>Shows how long the character is featured.</summary>
    [Authored(Required = true)] public UntilChip endDateText;

    /// <summary>Buttons that summon different numbers of times.</summary>
    [Authored] public UIShrineWindowPanelBasicItem[] items = [];

    /// <summary>The reward for many summons.</summary>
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
