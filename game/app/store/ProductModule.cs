namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Provides the storage of the products, and gives the gems of the monthly delivery. There are some for each day, and the player can
    /// collect them at any time.
    /// </summary>
    public sealed class ProductModule(ProjectManager owner) : AbstractModule(owner)
    {
        private ProductAssetInstance? _delivery;

        /// <summary>Called when the numbers of the delivery may have changed.</summary>
        public Action? onPropertyChanged;

        public ProductManagerContext Context { get; } = new();

        /// <summary>The storage of the products. Available when the player's data has been loaded.</summary>
        public UserData BackendData => field ??= UserDataFactory.Instance.Instances[Settings.dataDefinition.Id];

        public ProductManagerData Data => field ??= new ProductManagerData(this);

        /// <summary>Date of the last collection.</summary>
        public DateTime GemCollectDate { get => Data.GemCollectDate; private set => Data.GemCollectDate = value; }

        /// <summary>
        /// Number of days of the last delivery that have been paid. They stay paid if the clock was ahead and has been corrected.
        /// </summary>
        public int GemDaysPaid
        {
            get => _delivery == null ? 0
                : Math.Clamp(BackendData.GetItemInt(ProductManagerData.Id, nameof(GemDaysPaid), (GemCollectDate - _delivery.PurchaseDate).Days), 0, _delivery.relativeResetDays);
            private set => BackendData.SetItemInt(ProductManagerData.Id, nameof(GemDaysPaid), value);
        }

        public bool IsDeliveryActive => _delivery is { IsPurchased: true };

        /// <summary>Whether anything in the store is free now.</summary>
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

        /// <summary>
        /// Handles a click on a price. Asks the player first if the price is high, or if an offer that has opened by itself shows the
        /// product.
        /// </summary>
        public void Tap(ProductAssetInstance product)
        {
            // Ignores the second click of a double click. It isn't meant as another purchase, and if the product has left its list, another
            // one is now under the pointer.
            if (Pointer.IsSecondClick() || !product.Check()) return;
            if (product.Payment is not CurrencyProductPayment price) product.Purchase();
            else GemQuestion.Ask(Localization.Get(product.Asset.titleKey), price.Currency, price.Amount, product.Purchase,
                UIPopupDetailPopup.HasBrought(product));
        }

        /// <summary>Returns the number of days that the delivery still lasts; false if it has ended.</summary>
        public bool DaysBeforeExpire(out int days)
        {
            days = IsDeliveryActive ? _delivery!.relativeResetDays - DaysPassed : 0;
            return days > 0;
        }

        /// <summary>Returns the number of days that can be collected; false if there are none.</summary>
        public bool DaysSinceCollected(out int days)
        {
            days = WasDeliveryBought ? Math.Max(0, DaysPassed - GemDaysPaid) : 0;
            return days > 0;
        }

        /// <summary>Gives the gems of all days that can be collected, or tells the player that there are none.</summary>
        public void GrantDeliveredGem()
        {
            if (DaysSinceCollected(out int days)) Collect(days, true);
            else UIMessageOverlay.ShowRefusal(Settings.notGrantableMsgKey);
        }

        private bool WasDeliveryBought => _delivery != null && _delivery.PurchaseDate != ProductAssetInstanceData.Never;

        /// <summary>Number of days of the delivery that have passed.</summary>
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
            Data.UpdateData();
            return true;
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            Context.Bind(this);
            return true;
        }

        private bool OnServerTime(ServerTimeInitializedEvent e) => !e.ByFocus && Announce();

        private bool OnDayChanged(TimerDayChangedEvent _) => Announce();

        /// <summary>
        /// Pays the rest of the former delivery when a new one begins. The purchase saves both, because its price has already been taken.
        /// </summary>
        private bool OnProductValidated(ProductValidateComplete e)
        {
            if (e.assetInstanceID != _delivery?.ID) return false;
            if (WasDeliveryBought && _delivery.relativeResetDays - GemDaysPaid is var left and > 0) Collect(left, false);
            GemDaysPaid = 0;
            return true;
        }

        private bool OnProductFlushed(ProductFlushComplete e) => e.assetInstanceID == _delivery?.ID && Announce();

        /// <summary>The saved values of the delivery.</summary>
        public sealed class ProductManagerData(ProductModule instance)
        {
            /// <summary>Name of the item that contains the values.</summary>
            public const string Id = "Product";

            public UserData Data => instance.BackendData;

            public DateTime GemCollectDate
            {
                get => Data.GetItemDateTime(Id, nameof(GemCollectDate), DateTime.MinValue);
                set => Data.SetItemDateTime(Id, nameof(GemCollectDate), DateTime.SpecifyKind(value, DateTimeKind.Utc));
            }

            /// <summary>Copies the date from older saves, which have a short key.</summary>
            public void UpdateData()
            {
                if (!Data.HasItem(Id)) SavedKeys.Copy(Data, "product", "pr_ida", Data, Id, nameof(GemCollectDate));
            }
        }
    }
}
