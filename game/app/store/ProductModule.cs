namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Keeps what was bought, and brings the gems of the monthly delivery: some for each day, collected whenever the player likes.</summary>
    public sealed class ProductModule(ProjectManager owner) : AbstractModule(owner)
    {
        private const string Id = "Product", FormerId = "product", CollectDateKey = "GemCollectDate", FormerCollectDateKey = "pr_ida", DaysPaidKey = "GemDaysPaid";

        private ProductAssetInstance? _delivery;

        /// <summary>When the numbers of the delivery may have changed.</summary>
        public Action? onPropertyChanged;

        public ProductManagerContext Context { get; } = new();

        /// <summary>Readable from the moment on when the player's data is there.</summary>
        public UserData BackendData => field ??= UserDataFactory.Instance.Instances[Settings.dataDefinition.Id];

        /// <summary>The day of the last collection.</summary>
        public DateTime GemCollectDate
        {
            get => BackendData.GetItemDateTime(Id, CollectDateKey, DateTime.MinValue);
            private set => BackendData.SetItemDateTime(Id, CollectDateKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
        }

        /// <summary>How many days of the last delivery were paid. They stay paid when a clock that was ahead is put right.</summary>
        public int GemDaysPaid
        {
            get => BackendData.GetItemInt(Id, DaysPaidKey, _delivery == null ? 0 : Math.Clamp((GemCollectDate - _delivery.PurchaseDate).Days, 0, _delivery.relativeResetDays));
            private set => BackendData.SetItemInt(Id, DaysPaidKey, value);
        }

        public bool IsDeliveryActive => _delivery is { IsPurchased: true };

        /// <summary>Something in the store can be taken for nothing.</summary>
        public bool HasGift => DataHub.Products[Settings.dailyGift] is { IsPurchasable: true } || DaysSinceCollected(out _);

        private static ProductSettings Settings => SettingHub.I.Product;

        private static DateTime Today => I.ServerTime.UtcNow.Date;

        public override void Initialize()
        {
            _delivery = DataHub.Products[Settings.gemDelivery];
            Listen<LoadExtraDataEvent>(OnLoadExtraData, StartOrder.FormerNames);
            Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Modules);
            Listen<ServerTimeInitializedEvent>(OnServerTime);
            Listen<TimerDayChangedEvent>(OnDayChanged);
            Listen<ProductValidateComplete>(OnProductValidated);
            Listen<ProductFlushComplete>(OnProductFlushed);
        }

        /// <summary>The player taps on a price: what costs much is asked about first, and whatever an offer that has opened by itself costs.</summary>
        public void Tap(ProductAssetInstance product)
        {
            // Whoever clicks twice means one, and not what slides under the pointer when that leaves its list.
            if (Pointer.IsSecondClick() || !product.Check()) return;
            if (product.Payment is CurrencyProductPayment price) GemQuestion.Ask(Localization.Get(product.Asset.titleKey), price.Currency, price.Amount, product.Purchase, UIPopupDetailPopup.HasBrought(product));
            else product.Purchase();
        }

        /// <summary>How many days the delivery still runs; false when it doesn't.</summary>
        public bool DaysBeforeExpire(out int days)
        {
            days = IsDeliveryActive ? _delivery!.relativeResetDays - DaysPassed : 0;
            return days > 0;
        }

        /// <summary>How many days can be collected; false when there are none.</summary>
        public bool DaysSinceCollected(out int days)
        {
            days = WasDeliveryBought ? Math.Max(0, DaysPassed - GemDaysPaid) : 0;
            return days > 0;
        }

        /// <summary>Gives what has come since the last time, or says that there is nothing.</summary>
        public void GrantDeliveredGem()
        {
            if (DaysSinceCollected(out int days)) Collect(days, true);
            else UIMessageOverlay.ShowRefusal(Settings.notGrantableMsgKey);
        }

        private bool WasDeliveryBought => _delivery != null && _delivery.PurchaseDate != ProductAssetInstanceData.Never;

        /// <summary>Of the days that the delivery runs.</summary>
        private int DaysPassed => Math.Clamp((Today - _delivery!.PurchaseDate).Days, 0, _delivery.relativeResetDays);

        private void Collect(int days, bool saves)
        {
            (GemCollectDate, GemDaysPaid) = (Today, GemDaysPaid + days);
            WrapperExtensions.Grant([new CurrencyWrapper(Settings.gemDeliveryCurrency, Settings.gemDeliveryAmount * days)], null, null, saves);
            onPropertyChanged?.Invoke();
        }

        private bool Announce()
        {
            onPropertyChanged?.Invoke();
            return true;
        }

        private bool OnLoadExtraData(LoadExtraDataEvent _)
        {
            if (!BackendData.HasItem(Id)) SavedKeys.Copy(BackendData, FormerId, FormerCollectDateKey, BackendData, Id, CollectDateKey);
            return true;
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            Context.Bind(this);
            return true;
        }

        private bool OnServerTime(ServerTimeInitializedEvent e) => !e.ByFocus && Announce();

        private bool OnDayChanged(TimerDayChangedEvent _) => Announce();

        /// <summary>A new delivery begins: all that is left of the former one is paid first. The purchase saves both, for its price has been taken already.</summary>
        private bool OnProductValidated(ProductValidateComplete e)
        {
            if (e.assetInstanceID != _delivery?.ID) return false;
            if (WasDeliveryBought && _delivery.relativeResetDays - GemDaysPaid is var left and > 0) Collect(left, false);
            GemDaysPaid = 0;
            return true;
        }

        private bool OnProductFlushed(ProductFlushComplete e) => e.assetInstanceID == _delivery?.ID && Announce();
    }
}
