using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Plays adverts for rewards, one at a time: further requests are ignored until the reward is given. A player who has bought the
    /// removal of adverts gets each reward at once.
    /// </summary>
    public sealed class AdvertisementModule(ProjectManager owner) : AbstractWritableModule(owner)
    {
        private const string FreeKey = "ia", PlatformName = "embedded";
        private const float MicrosPerUnit = 1_000_000, MostSecondsToCover = 2;

        /// <summary>Called when the player has bought the removal of adverts.</summary>
        public Action? onPropertyChanged;

        /// <summary>The loaded adverts, at most one for each unit. Null until adverts are allowed or requested.</summary>
        private Dictionary<string, IRewardedAdvert>? rewardedAds;

        public override string Id => "Advertisement";

        public AdvertisementManagerContext Context { get; } = new();

        /// <summary>Whether the advertising service has been started.</summary>
        public bool IsInitialized { get; private set; }

        /// <summary>Whether an advert is being loaded or shown, or its reward is about to be given.</summary>
        public bool IsPlaying { get; private set; }

        /// <summary>Whether the player gets rewards without adverts, because they were removed by a purchase or are disabled.</summary>
        public bool IsAdvertisementFree => !Settings.enabledAdvertisement || Storage.GetItemBool(Id, FreeKey, false);

        private static AdvertisementSettings Settings => SettingHub.I.Advertisement;

        /// <summary>Whether adverts may be requested: the player has agreed to them or doesn't have to be asked.</summary>
        private static bool IsAllowed => FablewickAgreementsValidator.I is var consent && (consent.CanRequestAds || !consent.IsPrivacyOptionsRequired());

        private static IAdverts Adverts => GameServices.Current.Adverts;

        /// <summary>Starts the advertising service if the player's choices allow it. Can be called again after they have changed.</summary>
        public void Activate()
        {
            if (!IsAllowed)
            {
                Log.Error("Cannot request ads due to GDPR.");
                return;
            }
            if (IsInitialized) return;
            IsInitialized = true;
            rewardedAds = [];
            if (!Settings.enabledAdvertisement) return;
            if (Settings.disableMediation) Adverts.DisableMediation();
            Adverts.InitializeAdverts(() => LoadRewardedAd(Settings.DefaultRewardedAdUnitId, null, null));
        }

        public void Deactivate()
        {
            if (!IsInitialized) return;
            IsInitialized = false;
            rewardedAds = null;
        }

        /// <summary>
        /// Shows an advert, and waits for it if none is loaded. Calls exactly one of the callbacks: the second one if there is no reward.
        /// </summary>
        public void PlayRewardedAd(string unitId, Action? successCallback, Action? errorCallback = null)
        {
            if (IsAdvertisementFree) successCallback?.Invoke();
            else if (!IsPlaying) Play(unitId, successCallback, errorCallback);
        }

        /// <summary>Does the same behind the waiting layer. The callbacks are called one frame after the reward.</summary>
        public void PlayHostedRewardedAd(string unitId, Action? successCallback, Action? errorCallback = null)
        {
            if (IsAdvertisementFree)
            {
                successCallback?.Invoke();
                return;
            }
            if (IsPlaying) return;
            IsPlaying = true;
            Owner.StartRoutine(PlayHosted(unitId, successCallback, errorCallback));
        }

        /// <summary>Does the same for anything that can be paid for with an advert, and reports what was given.</summary>
        /// <param name="hostType">Type of what was given, as named in the reports.</param>
        /// <param name="hostId">Id of what was given.</param>
        /// <param name="give">Gives the reward. Returns false if that is no longer possible, for example because the player has left the
        /// page.</param>
        /// <param name="errorCallback">Called if there was no advert or the player hasn't watched it to its end.</param>
        public void PlayFor(string hostType, string hostId, Func<bool> give, Action? errorCallback = null)
        {
            string unitId = Settings.DefaultRewardedAdUnitId;
            PlayHostedRewardedAd(unitId, () =>
            {
                if (give()) PingSystem.Ping(null, new AdvertisementPlayComplete(unitId, hostType, hostId));
            }, errorCallback);
        }

        protected override void OnInitialize()
        {
            Activate();
            Listen<AppPlayingEvent>(OnAppPlaying);
            Listen<ProductProcessComplete>(OnProductBought);
        }

        protected override void OnDeinitialize() => Deactivate();

        protected override bool OnAppReady(AppReadyEvent e)
        {
            Storage.AllocateItem(Id, null);
            return true;
        }

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveData;

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            Context.Bind(this);
            return true;
        }

        /// <summary>Ends adverts after the player has bought their removal. This is saved together with the purchase.</summary>
        private bool OnProductBought(ProductProcessComplete message)
        {
            if (message.assetInstanceID != DataHub.Products[SettingHub.I.Product.adRemove]?.ID) return false;
            Storage.SetItemBool(Id, FreeKey, true);
            onPropertyChanged?.Invoke();
            PingSystem.Ping(Owner, new AdvertisementFreeInvoked());
            return true;
        }

        private static void Cover() => PingSystem.Ping(null, new UILoadActivateRequest(""));

        private static void Uncover() => PingSystem.Ping(null, new UILoadDeactivateRequest(0));

        private void Play(string unitId, Action? successCallback, Action? errorCallback)
        {
            IsPlaying = true;
            if (!IsAllowed) Refuse(errorCallback);
            else if (TryTake(unitId, out var advert)) Show(unitId, advert, successCallback, errorCallback);
            else Owner.StartRoutine(Retry(unitId, successCallback, errorCallback));
        }

        private void End(Action? callback)
        {
            IsPlaying = false;
            callback?.Invoke();
        }

        private IEnumerator<Wait?> PlayHosted(string unitId, Action? successCallback, Action? errorCallback)
        {
            Cover();
            // The wait has a limit, because a save that ends meanwhile hides the layer again.
            for (float waited = 0; waited < MostSecondsToCover && UILoadOverlay.I is { IsFullyVisible: false }; waited += Clock.RealDelta) yield return null;
            Play(unitId, () => Later(successCallback), () => Later(errorCallback));

            void Later(Action? callback)
            {
                IsPlaying = true;
                Owner.StartRoutine(CallBack(callback));
            }
        }

        private IEnumerator<Wait?> CallBack(Action? callback)
        {
            yield return null;
            End(callback);
        }

        private IEnumerator<Wait?> Retry(string unitId, Action? successCallback, Action? errorCallback)
        {
            Cover();
            LoadRewardedAd(unitId, null, null);
            for (float elapsed = 0; elapsed < Settings.reloadCooltime; elapsed += Clock.RealDelta)
            {
                yield return null;
                if (!TryTake(unitId, out var advert)) continue;
                Show(unitId, advert, successCallback, errorCallback);
                yield break;
            }
            Refuse(errorCallback);
        }

        private void Refuse(Action? errorCallback)
        {
            Uncover();
            UIMessageOverlay.ShowRefusal(Settings.notReadyMessageKey);
            End(errorCallback);
        }

        /// <summary>Takes an advert out of the list, because it can be shown only once.</summary>
        private bool TryTake(string unitId, [NotNullWhen(true)] out IRewardedAdvert? advert)
        {
            advert = null;
            return rewardedAds != null && rewardedAds.TryGetValue(unitId, out advert) && advert.CanShow && rewardedAds.Remove(unitId);
        }

        private void Show(string unitId, IRewardedAdvert advert, Action? successCallback, Action? errorCallback)
        {
            bool isOver = false;
            advert.Closed += () =>
            {
                advert.Destroy();
                if (IsFirst()) End(errorCallback);
            };
            advert.ShowFailed += error =>
            {
                Log.Warning($"[RewardedAd.Show] {error}");
                advert.Destroy();
                if (IsFirst()) Refuse(errorCallback);
            };
            advert.Paid += ReportRevenue;
            advert.Show(() =>
            {
                if (!IsFirst()) return;
                Drop(unitId);
                End(successCallback);
                LoadRewardedAd(unitId, null, null);
            });
            if (Adverts.Screen is { } screen)
            {
                SettingHub.I.UI.OpenAdvertPopup(screen);
                Uncover();
            }

            // Only the first result that the service reports counts.
            bool IsFirst() => !isOver && (isOver = true);
        }

        private void Drop(string unitId)
        {
            if (rewardedAds != null && rewardedAds.Remove(unitId, out var former)) former.Destroy();
        }

        private void LoadRewardedAd(string unitId, Action? successCallback, Action? errorCallback)
        {
            if (string.IsNullOrEmpty(unitId))
            {
                Log.Error("[RewardedAd.Load] Unit ID is null or empty.");
                errorCallback?.Invoke();
                return;
            }
            Adverts.Load(unitId, (advert, error) =>
            {
                if (advert == null || error != null)
                {
                    Log.Error($"[LoadAdError] {advert?.ResponseInfo}\ncode = {error?.Code}\ncause = {error?.Cause}\ndomain = {error?.Domain}\nmessage = {error?.Message}");
                    errorCallback?.Invoke();
                    return;
                }
                Drop(unitId);
                (rewardedAds ??= [])[unitId] = advert;
                Log.Info($"[RewardedAd.Load] {advert.ResponseInfo}");
                successCallback?.Invoke();
            });
        }

        private static void ReportRevenue(AdvertRevenue value)
        {
            var attribution = GameServices.Current.Attribution;
            if (!attribution.IsInitialized) return;
            float revenue = value.Micros / MicrosPerUnit;
            if (revenue > 0 && !string.IsNullOrEmpty(value.CurrencyCode))
            {
                attribution.LogAdvertRevenue(PlatformName, value.CurrencyCode, revenue);
                Log.Info($"[RewardedAd] revenue = {revenue} {value.CurrencyCode}");
            }
            else Log.Error($"Invalid ad revenue data: revenue = {revenue}, currency = {value.CurrencyCode}");
        }
    }
}
