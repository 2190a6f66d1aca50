namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>What the player got and was asked once: the gift for linking the account, and a review.</summary>
    public sealed class PlatformModule(ProjectManager owner) : AbstractWritableModule(owner)
    {
        private const string IntegrationRewardedKey = "ir";
        private const string ReviewRequestedKey = "rr";

        /// <summary>Who is on his way through the first goals has other things to do than to judge the game.</summary>
        private const double SecondsOfPeaceBeforeReview = 1800;

        private Routine? _review;

        public override string Id { get; } = "Platform";

        public PlatformSettings Settings => SettingHub.I.Platform;

        /// <summary>False until play begins, whatever is stored.</summary>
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

        /// <summary>Gives the gift for linking, once an account.</summary>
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
            return true;
        }

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveData;

        private bool OnPlayStarted(GameSlotPlayStartedEvent e)
        {
            if (e.GameSlotId != Settings.reviewCondition?.Id || ReviewRequested || _review != null || PlatformSettings.Active.ReviewUrl.Length == 0) return false;
            _review = Owner.StartRoutine(AskForReview());
            return true;
        }

        private IEnumerator<Wait?> AskForReview()
        {
            while (Owner.UI is not { TargetEscape: UIToursWindow, SecondsOfPeace: >= SecondsOfPeaceBeforeReview }) yield return null;
            ReviewRequested = true;
            SettingHub.I.UI.BufferReviewThisGamePopup();
        }
    }
}
