namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Remembers that the player has got the reward for linking the account and has been asked for a review. Both happen only once.
    /// </summary>
    public sealed class PlatformModule(ProjectManager owner) : AbstractWritableModule(owner)
    {
        private const string IntegrationRewardedKey = "ir";
        private const string ReviewRequestedKey = "rr";

        private bool _isWaiting;

        public override string Id { get; } = "Platform";

        public PlatformSettings Settings => SettingHub.I.Platform;

        /// <summary>Whether the reward for linking the account has been given. Always false before play begins.</summary>
        public bool IsIntegrationRewarded
        {
            get => App.HasSingleton && App.Instance.IsPlaying && Storage.GetItemBool(Id, IntegrationRewardedKey, false);
            private set => Storage.SetItemBool(Id, IntegrationRewardedKey, value);
        }

        public bool ReviewRequested
        {
            get => Storage.GetItemBool(Id, ReviewRequestedKey, false);
            private set => Storage.SetItemBool(Id, ReviewRequestedKey, value);
        }

        /// <summary>Gives the reward for linking the account, once per account.</summary>
        public void ReceiveIntegrationReward()
        {
            if (IsIntegrationRewarded) return;
            IsIntegrationRewarded = true;
            var rewards = Settings.IntegrationRewards.ToCurrencyExpression() ?? [];
            WrapperExtensions.Grant([.. WrapperExtensions.ToWrappers(rewards).Cast<AbstractWrapper?>()], null, null, true);
        }

        protected override void OnInitialize() => Listen<GameSlotPlayStartedEvent>(OnPlayStarted);

        protected override bool OnAppReady(AppReadyEvent e)
        {
            if (!Storage.HasItem(Id)) Storage.TrySetItem(UserDataChunkItem.CreateItem(Id));
            // Test scenes have no signed-in player.
            if (GameServices.Backend.Account is { IsSignedIn: true, InDate: var account }) AccountMemory.HandTo(account);
            return true;
        }

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveData;

        private bool OnPlayStarted(GameSlotPlayStartedEvent e)
        {
            if (e.GameSlotId != Settings.reviewCondition?.Id || ReviewRequested || _isWaiting || PlatformSettings.Active.ReviewUrl.Length == 0) return false;
            _isWaiting = true;
            Floor.Ask(Turn.Review, () =>
            {
                ReviewRequested = true;
                return SettingHub.I.UI.OpenReviewThisGamePopup();
            });
            return true;
        }
    }
}
