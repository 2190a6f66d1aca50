using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Plays adverts for rewards, one at a time: from the tap to the reward every further tap is passed over. Who has
    /// bought the adverts away gets each reward at once.
    /// </summary>
    public sealed class AdvertisementModule(ProjectManager owner) : AbstractWritableModule(owner)
    {
        private const string FreeKey = "ia", PlatformName = "embedded";
        private const float MicrosPerUnit = 1_000_000, MostSecondsToCover = 2;

        /// <summary>After the player's right to skip adverts has changed.</summary>
        public Action? onPropertyChanged;

        /// <summary>By unit, at most one each. There is none until adverts were allowed or asked for.</summary>
        private Dictionary<string, IRewardedAdvert>? rewardedAds;

        public override string Id => "Advertisement";

        public AdvertisementManagerContext Context { get; } = new();

        /// <summary>The advertising service was started.</summary>
        public bool IsInitialized { get; private set; }

        /// <summary>Somebody waits for an advert, sees one or is about to get its reward.</summary>
        public bool IsPlaying { get; private set; }

        /// <summary>The player has bought the adverts away, or there are none.</summary>
        public bool IsAdvertisementFree => !Settings.enabledAdvertisement || Storage.GetItemBool(Id, FreeKey, false);

        private static AdvertisementSettings Settings => SettingHub.I.Advertisement;

        /// <summary>Where the player must be asked for it, he has agreed to adverts.</summary>
        private static bool IsAllowed => FablewickAgreementsValidator.I is var consent && (consent.CanRequestAds || !consent.IsPrivacyOptionsRequired());

        private static IAdverts Adverts => GameServices.Current.Adverts;

        /// <summary>Starts the service once the player's choices allow it. May be called again after they have changed.</summary>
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

        /// <summary>Shows an advert, or waits for one. One callback comes, once: the second when there is no reward.</summary>
        public void PlayRewardedAd(string unitId, Action? successCallback, Action? errorCallback = null)
        {
            if (IsAdvertisementFree) successCallback?.Invoke();
            else if (!IsPlaying) Play(unitId, successCallback, errorCallback);
        }

        /// <summary>As above behind the waiting layer; the callbacks come a frame later than the reward.</summary>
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

        /// <summary>The same for something that the advert pays. What was given is reported.</summary>
        /// <param name="hostType">What kind of thing it is, as the reports know it.</param>
        /// <param name="hostId">Which of its kind.</param>
        /// <param name="give">False when it can no longer be had: the player may have gone elsewhere.</param>
        /// <param name="errorCallback">There was no advert, or it wasn't watched to its end.</param>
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

        /// <summary>The player has bought the adverts away. It is saved together with the purchase.</summary>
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
            // A save that ends meanwhile takes the layer away again.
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

        /// <summary>An advert is shown once, so it leaves the map.</summary>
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

            // Whatever the service reports after its first word brings nothing more.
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
