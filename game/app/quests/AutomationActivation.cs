namespace Stellan;

public sealed partial class StellanManager
{
    // The saved values, and the time of automatic trials that an advert gives.
    public sealed partial class AutomationModule
    {
        /// <summary>The time for which trials start automatically after an advert. Available once a day.</summary>
        public sealed class AdvertisementActivation(AutomationModule owner)
        {
            private const float CheckInterval = 1;

            private float timer;

            public bool IsActive
            {
                get;
                private set => owner.Change(field, value, () => field = value);
            }

            /// <summary>Time of the last start; the earliest possible date if there was none.</summary>
            public DateTime ActivateTime
            {
                get => owner.Data!.ActivateTime;
                private set
                {
                    owner.Data!.ActivateTime = value;
                    owner.onPropertyChanged?.Invoke();
                }
            }

            /// <summary>Whether the time can be started, because it hasn't been started today.</summary>
            public bool IsAvailable => ServerClock.IsStarted && owner.Data != null && ActivateTime.Date < ServerClock.UtcNow.Date;

            private bool IsInTime => ServerClock.UtcNow - ActivateTime < TimeSpan.FromMinutes(SettingHub.I.GameStage.advertisementAutoTryDuration);

            /// <summary>Starts the time after the advert has been watched.</summary>
            public void Trigger()
            {
                IsActive = true;
                owner.IsTrialAutomated = true;
                ActivateTime = ServerClock.UtcNow;
            }

            /// <summary>Continues the time of the last run. Called when the clock has been set.</summary>
            internal void Begin()
            {
                // The clock was ahead before. Today counts as the day of the start, and the time doesn't run longer than it should.
                if (ActivateTime > ServerClock.UtcNow) ActivateTime = ServerClock.UtcNow.Date;
                IsActive = true;
                EndInTime();
            }

            internal void Update()
            {
                if (!IsActive) return;
                timer += Clock.Delta;
                if (timer < CheckInterval) return;
                timer -= CheckInterval;
                EndInTime();
            }

            private void EndInTime()
            {
                if (IsInTime) return;
                IsActive = false;
                if (!owner.IsTrialOwned) owner.IsTrialAutomated = false;
            }
        }

        public sealed class AutomationData(StellanManager owner)
        {
            private const string Id = "Automation", FormerId = "am",
                IsLevelUpHighlightedKey = "IsLevelUpHighlighted", IsTrialHighlightedKey = "IsTrialHighlighted",
                IsTrialAutomatedKey = "IsTrialAutomated", IsTrialOwnedKey = "IsTrialOwned", ActivateTimeKey = "TrialActivateTime";

            private static readonly (string Former, string Key)[] FormerKeys =
            [
                ("au_ilh", IsLevelUpHighlightedKey),
                ("au_ith", IsTrialHighlightedKey),
                ("au_ita", IsTrialAutomatedKey),
                ("au_tat", ActivateTimeKey),
            ];

            public bool IsLevelUpHighlighted
            {
                get => Active.GetItemBool(Id, IsLevelUpHighlightedKey, true);
                set => Active.SetItemBool(Id, IsLevelUpHighlightedKey, value);
            }

            public bool IsTrialHighlighted
            {
                get => Active.GetItemBool(Id, IsTrialHighlightedKey, true);
                set => Active.SetItemBool(Id, IsTrialHighlightedKey, value);
            }

            public bool IsTrialAutomated
            {
                get => Active.GetItemBool(Id, IsTrialAutomatedKey, false);
                set => Active.SetItemBool(Id, IsTrialAutomatedKey, value);
            }

            public bool IsTrialOwned
            {
                get => Active.GetItemBool(Id, IsTrialOwnedKey, false);
                set => Active.SetItemBool(Id, IsTrialOwnedKey, value);
            }

            public DateTime ActivateTime
            {
                get => Active.GetItemDateTime(Id, ActivateTimeKey, DateTime.MinValue);
                set => Active.SetItemDateTime(Id, ActivateTimeKey, value);
            }

            private UserData Active => owner.ActiveBackendData;

            public void UpdateData() => Update0000();

            /// <summary>Copies the values of older saves, which have short keys.</summary>
            private void Update0000()
            {
                foreach (var (former, key) in FormerKeys)
                    if (!SavedKeys.Copy(Active, Id, former, Active, Id, key)) SavedKeys.Copy(owner.FallbackBackendData, FormerId, former, Active, Id, key);
            }
        }
    }
}
