using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>The state of an offer for the player. The offer ends after a certain time, or when its product has been bought.</summary>
public sealed class PopupAssetInstance : AbstractAssetInstance<PopupAssetInstance, PopupAsset>, IPingSender, IPingReceiver
{
    private const int IdLength = 10;
    private const float SecondsToSave = 0.5f;

    private PopupAssetInstanceData? _data;
    private int _version, _invokeCount, _showCount;
    private bool _isActive, _isWaiting;
    private DateTime _startDateTime = DateTime.MinValue;
    private float timer;

    /// <summary>Called when anything that is shown has changed.</summary>
    public Action? onPropertyChanged;

    public PopupAssetInstance(PopupAsset asset) : base(asset)
    {
        Condition = asset.condition.GetScript(this);
        Product = DataHub.Products[asset.product];
    }

    /// <summary>A random id, which is different after each start.</summary>
    public override string ID => AssetInstanceID;

    public string AssetInstanceID { get; } = Tools.Random.String(IdLength);

    public string AssetID => Asset.ID;

    public PopupAsset.PopupType PopupType => Asset.type;

    public PopupConditionType conditionType => Asset.condition.Type;

    public AbstractPopupCondition Condition { get; }

    public ProductAssetInstance? Product { get; }

    public PopupAssetInstanceContext Context { get; } = new();

    /// <summary>Number of the version that the player's state belongs to.</summary>
    public int Version => _version;

    /// <summary>Whether the offer is available now.</summary>
    public bool IsActive
    {
        get => _isActive;
        private set => _data!.IsActive = _isActive = value;
    }

    /// <summary>How often the offer has begun.</summary>
    public int InvokeCount
    {
        get => _invokeCount;
        private set => _data!.InvokeCount = _invokeCount = value;
    }

    /// <summary>How often the offer has begun since its product was last bought.</summary>
    public int ShowCount
    {
        get => _showCount;
        private set
        {
            _data!.ShowCount = _showCount = value;
            onPropertyChanged?.Invoke();
        }
    }

    /// <summary>Time at which the offer last began.</summary>
    public DateTime StartDateTime
    {
        get => _startDateTime;
        private set
        {
            _data!.StartDateTime = _startDateTime = value;
            ExpireDateTime = GetEnd();
            onPropertyChanged?.Invoke();
        }
    }

    public DateTime ExpireDateTime { get; private set; }

    /// <summary>Whether the offer has begun less than two times since its product was last bought.</summary>
    public bool IsStart => ShowCount < 2;

    public TimeSpan TimeLeft => ExpireDateTime - Now;

    public int PurchaseCount => Product?.PurchaseCount ?? 0;

    public bool IsPurchasable => Product is { IsPurchasable: true, ClosedKey: null };

    public bool IsValidCondition => Condition.IsValid;

    private static DateTime Now => ProjectManager.I.ServerTime.UtcNow;

    private PingSubscriptions Subscriptions => field ??= new(this);

    public override void Initialize()
    {
        // The condition has to receive the message about the server's time before this object does.
        Condition.Initialize();
        Subscriptions.Listen<AppReadyEvent>(OnAppReady, order: StartOrder.Things);
        Subscriptions.Listen<ServerTimeInitializedEvent>(OnServerTime);
        Subscriptions.Listen<ProductProcessComplete>(OnProductBought);
        Subscriptions.Listen<NextEventBegun>(OnNextEvent);
    }

    public override void Deinitialize()
    {
        Subscriptions.End();
        Condition.Deinitialize();
        _data = null;
    }

    /// <summary>
    /// Begins the offer, which opens by itself once the player is at home. Nothing can begin before the server's time is known; conditions
    /// check again then.
    /// </summary>
    public void Validate()
    {
        if (!IsActive && _data != null && ProjectManager.I.ServerTime.IsStarted) Begin(true);
    }

    /// <summary>Ends the offer.</summary>
    public void Invalidate()
    {
        if (!IsActive) return;
        ProjectManager.I.Popup.updateAction -= Refresh;
        IsActive = false;
        PingSystem.Ping(this, new PopupInvalidated(ID));
        CheckVersion();
    }

    public AbstractUICanvas OpenPopup() => Open(false);

    /// <summary>
    /// Opens the offer when its turn comes, unless it has ended by then. That happens once, even if the offer has begun again meanwhile. It
    /// covers no fight against a boss.
    /// </summary>
    public void BufferPopup()
    {
        if (_isWaiting) return;
        _isWaiting = true;
        ProjectManager.I.UI.AddCanvasToBuffer(Turn.Offer, () =>
        {
            _isWaiting = false;
            return IsActive && TimeLeft > TimeSpan.Zero ? Open(true) : null;
        }, static () => !HardFight.IsOnAnywhere);
    }

    /// <summary>Ends the offer within a second.</summary>
    public void FastForward()
    {
        if (IsActive) ExpireDateTime = Now;
    }

    private AbstractUICanvas Open(bool byItself) => UIPopupDetailPopup.Open(new UIPopupDetailRegistry(Asset.canvasTemplate.Value!.Owner, ID, byItself));

    private DateTime GetEnd() => StartDateTime.AddHours(ShowCount > 1 ? Asset.returnDuration : Asset.duration);

    private void Begin(bool opens)
    {
        IsActive = true;
        InvokeCount++;
        ShowCount++;
        StartDateTime = Now;
        Hook();
        if (opens) BufferPopup();
        PingSystem.Ping(this, new PopupValidated(ID));
        BackEndTransactionManager.Instance.SetAutoFlushDelta(SecondsToSave);
    }

    /// <summary>
    /// Makes the offer available again if it has a new version. An active offer keeps the time that the player was told, and gets the new
    /// version after that.
    /// </summary>
    private void CheckVersion()
    {
        if (IsActive || FablewickTitleDatabase.GetVersion(Asset.version, _version) is var target && target == _version) return;
        _data!.Version = _version = target;
        InvokeCount = 0;
        ShowCount = 0;
        StartDateTime = DateTime.MinValue;
    }

    private void Hook()
    {
        var module = ProjectManager.I.Popup;
        module.updateAction -= Refresh;
        module.updateAction += Refresh;
    }

    private void Refresh()
    {
        timer += Clock.Delta;
        if (timer < 1) return;
        timer -= 1;
        if (TimeLeft < TimeSpan.Zero) Invalidate();
        onPropertyChanged?.Invoke();
    }

    private bool OnAppReady(AppReadyEvent _)
    {
        _data = new PopupAssetInstanceData(AssetID);
        _data.UpdateData();
        (_version, _isActive, _invokeCount, _showCount, _startDateTime) = (_data.Version, _data.IsActive, _data.InvokeCount, _data.ShowCount, _data.StartDateTime);
        CheckVersion();
        Context.Bind(this);
        return true;
    }

    private bool OnServerTime(ServerTimeInitializedEvent e)
    {
        if (e.ByFocus) return false;
        if (FablewickTitleDatabase.Instance.ServerState == AppSettings.ServerStateType.Validation && InvokeCount < 1) Begin(false);
        // If the clock was ahead when the offer began, it must not last longer than it should.
        if (StartDateTime > Now) StartDateTime = Now;
        ExpireDateTime = GetEnd();
        onPropertyChanged?.Invoke();
        if (!IsActive) return true;
        if (TimeLeft > TimeSpan.Zero) Hook();
        else Invalidate();
        return true;
    }

    private bool OnNextEvent(NextEventBegun _)
    {
        CheckVersion();
        return true;
    }

    private bool OnProductBought(ProductProcessComplete e)
    {
        if (e.assetInstanceID != Product?.ID) return false;
        ShowCount = 0;
        Invalidate();
        return true;
    }
}

/// <summary>All offers, in the order of the settings.</summary>
public sealed class PopupAssetInstanceCollection : AbstractAssetInstanceCollection<PopupAssetInstance, PopupAsset>
{
    public PopupAssetInstanceCollection() => Database.AddRange(SettingHub.I.Popup.Values.Select(static a => a.GetAssetInstance()));
}
