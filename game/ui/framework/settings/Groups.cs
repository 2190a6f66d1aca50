/*
 * Gives thirty features of the settings hub an asset type of their own that holds no values yet.
 * SettingHub has one field for each type and starts it with a new object, so a group can be
 * reached through the hub even while it is empty. Each class only answers the abstract ID with the
 * Id it inherits, where SettingHub and UISettings return their type name. None is partial, so a
 * class that moves to a file of its own must leave this list, or the type is declared twice.
 */
namespace Stellan.Beta;

// Groups without settings yet: each gets its own file with its feature.
public sealed class PreferencesSettings : AbstractAsset { public override string ID => Id; }
/// <summary>
/// SettingHub and SettingHubEssential each start a field with their own new object of this type, so
/// a setting added here appears in both, and start-up reads the essential hub's copy.
/// </summary>
public sealed class PlatformSettings : AbstractAsset { public override string ID => Id; }
public sealed class ProductSettings : AbstractAsset { public override string ID => Id; }
public sealed class MembershipSettings : AbstractAsset { public override string ID => Id; }
public sealed class CurrencySettings : AbstractAsset { public override string ID => Id; }
public sealed class GuideSettings : AbstractAsset { public override string ID => Id; }
public sealed class DialogueSettings : AbstractAsset { public override string ID => Id; }
public sealed class DimensionSettings : AbstractAsset { public override string ID => Id; }
public sealed class GameSlotSettings : AbstractAsset { public override string ID => Id; }
public sealed class CharacterSettings : AbstractAsset { public override string ID => Id; }
public sealed class ItemSettings : AbstractAsset { public override string ID => Id; }
public sealed class ArtifactSettings : AbstractAsset { public override string ID => Id; }
public sealed class CollectibleSettings : AbstractAsset { public override string ID => Id; }
public sealed class MarketSettings : AbstractAsset { public override string ID => Id; }
/// <summary>
/// Derives straight from AbstractAsset: the shared popup templates and the methods that open them
/// are in AbstractPopupSettings, which UISettings and SettingHubEssential extend.
/// </summary>
public sealed class PopupSettings : AbstractAsset { public override string ID => Id; }
public sealed class AnalyticsSettings : AbstractAsset { public override string ID => Id; }
public sealed class GroupsSettings : AbstractAsset { public override string ID => Id; }
public sealed class ServerNoticesSettings : AbstractAsset { public override string ID => Id; }
public sealed class ServerEventsSettings : AbstractAsset { public override string ID => Id; }
public sealed class ServerNotificationSettings : AbstractAsset { public override string ID => Id; }
public sealed class ServerTimeSettings : AbstractAsset { public override string ID => Id; }
public sealed class TimerSettings : AbstractAsset { public override string ID => Id; }
public sealed class ChatSettings : AbstractAsset { public override string ID => Id; }
public sealed class MailboxSettings : AbstractAsset { public override string ID => Id; }
public sealed class OfflineRewardSettings : AbstractAsset { public override string ID => Id; }
public sealed class StampSettings : AbstractAsset { public override string ID => Id; }
public sealed class LeaderboardSettings : AbstractAsset { public override string ID => Id; }
public sealed class AdvertisementSettings : AbstractAsset { public override string ID => Id; }
/// <summary>
/// The hub's field for this group is spelled arena, with a small first letter, as is roguelike for
/// the next one.
/// </summary>
public sealed class ArenaSettings : AbstractAsset { public override string ID => Id; }
public sealed class RoguelikeSettings : AbstractAsset { public override string ID => Id; }
