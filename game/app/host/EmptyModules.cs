using Services;

namespace Wendmoor.Fablewick;

// Modules whose features come later: each keeps its place in the host, and gets a file of its own with its feature.
public sealed partial class ProjectManager
{
    public abstract class EmptyModule(ProjectManager owner) : AbstractModule(owner)
    {
        public override void Initialize() { }

        public override void Deinitialize() { }
    }

    public abstract class EmptyWritableModule(ProjectManager owner, string id, Func<UserDataDefinition?> getSaveDefinition) : AbstractWritableModule(owner)
    {
        public override string Id => id;

        protected override void OnInitialize() { }

        protected override void OnDeinitialize() { }

        protected override bool OnAppReady(AppReadyEvent e) => true;

        protected override UserDataDefinition GetSaveDefinition() => getSaveDefinition()!;
    }

    public sealed class RemoteLogModule(ProjectManager owner) : EmptyModule(owner);
    public sealed class ServerNoticesModule(ProjectManager owner) : EmptyWritableModule(owner, "Notices", static () => SettingHub.I.ServerNotices.saveDefinition);
    public sealed class ServerEventsModule(ProjectManager owner) : EmptyWritableModule(owner, "Events", static () => SettingHub.I.ServerEvents.saveDefinition);
    public sealed class LeaderboardModule(ProjectManager owner) : EmptyWritableModule(owner, "Leaderboard", static () => SettingHub.I.Leaderboard.saveDefinition);
    public sealed class StampModule(ProjectManager owner) : EmptyWritableModule(owner, "Stamp", static () => SettingHub.I.Stamp.saveDefinition);
    public sealed class OfflineRewardModule(ProjectManager owner) : EmptyWritableModule(owner, "OfflineReward", static () => SettingHub.I.OfflineReward.saveDefinition);
    public sealed class MailboxModule(ProjectManager owner) : EmptyWritableModule(owner, "Mailbox", static () => SettingHub.I.Mailbox.saveDefinition);

    public sealed class ChatModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>The channel that the player reads.</summary>
        public ChatChannel? CurrentChannel => null;

        public bool IsCurrentChannel(ChatChannel channel) => false;
    }

    public sealed class ProductModule(ProjectManager owner) : EmptyModule(owner);
    public sealed class DialogueModule(ProjectManager owner) : EmptyModule(owner);
    public sealed class MembershipModule(ProjectManager owner) : EmptyModule(owner);

    public sealed class GuideModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>The guide that the player follows now.</summary>
        public GuideAssetInstance? GuideAssetInstance => null;
    }

    public sealed class DimensionModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>The event that runs.</summary>
        public int ActiveEventIndex => 10000;

        public DimensionAsset? ActiveEventDimension => SettingHub.I.Dimension.eventFallbackDimension;

        /// <summary>Shows another event's world; the running one's again for a number below 0.</summary>
        public void SetDimensionOverride(int index) { }
    }

    public sealed class CollectibleModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>All entries of the collection book of one race.</summary>
        public sealed class CollectibleCollection
        {
            public Action? onPropertyChanged;

            public Sprite? Icon => null;
            public string BuffNameKey => "";
            public float BuffValue => 0;
            public int Level => 0;
            public bool CanLevelUp => false;
            public Collectible? RaceCollectible => null;
            public Collectible[] CharacterCollectibles => [];

            public void LeveUpAll() { }
        }
    }

    public sealed class MarketModule(ProjectManager owner) : EmptyModule(owner);
    public sealed class PopupModule(ProjectManager owner) : EmptyModule(owner);
    public sealed class PlatformModule(ProjectManager owner) : EmptyWritableModule(owner, "Platform", static () => SettingHub.I.Platform.saveData);

    public sealed class AdvertisementModule(ProjectManager owner) : EmptyWritableModule(owner, "Advertisement", static () => SettingHub.I.Advertisement.saveData)
    {
        /// <summary>Asks for adverts again: the player may have changed the choices.</summary>
        public void Activate() { }

        /// <summary>The player has bought the adverts away.</summary>
        public bool IsAdvertisementFree => false;
    }

    public sealed class ArenaModule(ProjectManager owner) : EmptyWritableModule(owner, "Arena", static () => SettingHub.I.arena.saveDefinition)
    {
        /// <summary>The lanes that fight there.</summary>
        public IReadOnlyList<GameSlot> Slots => [];

        /// <summary>How often the rival was changed for the next battle.</summary>
        public int AlternateCount => 0;
    }

    public sealed class RoguelikeModule(ProjectManager owner) : EmptyWritableModule(owner, "Roguelike", static () => SettingHub.I.roguelike.saveDataDefinition)
    {
        /// <summary>Those who fight, with the health that they have left.</summary>
        public IReadOnlyList<ICharacterGameObjectSnapshot> Party => [];
    }


    public sealed class BinaryBufferModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>Loads a picture from the server. One of the two is called.</summary>
        public void GetTexture(string path, Action<Texture>? successCallback, Action<string>? errorCallback) => errorCallback?.Invoke("");
    }

    public sealed class DeepLinkModule(ProjectManager owner) : EmptyModule(owner);
}
