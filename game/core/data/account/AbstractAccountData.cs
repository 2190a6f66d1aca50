/*
 * Gives the game one access point to the player's profile, while a subclass supplies the
 * selectable parts, the chosen names and the rules for changing them. OnAppReady has to run before
 * the profile is used, because it fetches the storage in which AbstractAccountDataAsset looks up
 * whether a part is unlocked. The parts in turn compare their Id with the names held here to find
 * out whether they are selected. The GetLocalPlayer methods pass those same names to the lookups
 * by asset name.
 */
namespace Corvane.Halcyte.Assets;

/// <summary>The player's public profile: a name with a prefix and a suffix, and a portrait of three parts. The title stores it.</summary>
public abstract class AbstractAccountData : Asset
{
    /// <summary>Storage that contains the profile.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Storage that contains the profile. Set when everything has been loaded.</summary>
    public UserData Storage { get; private set; } = null!;

    public abstract bool IsValid { get; }
    public abstract IReadOnlyList<NicknamePrefixAsset> NicknamePrefixes { get; }
    public abstract IReadOnlyList<NicknameSuffixAsset> NicknameSuffixes { get; }
    public abstract string Nickname { get; }
    /// <summary>
    /// Holds the Id of the chosen asset, not the words shown to players:
    /// NicknamePrefixAsset.IsSelected compares its Id with it.
    /// </summary>
    public abstract string NicknamePrefixName { get; }
    public abstract string NicknameSuffixName { get; }
    public abstract IReadOnlyList<PortraitBackgroundAsset> PortraitBackgrounds { get; }
    public abstract IReadOnlyList<PortraitForegroundAsset> PortraitForegrounds { get; }
    public abstract IReadOnlyList<PortraitIconAsset> PortraitIcons { get; }
    public abstract string LocalPlayerPortraitBackgroundName { get; }
    public abstract string LocalPlayerPortraitForegroundName { get; }
    public abstract string LocalPlayerPortraitIconName { get; }

    public abstract void Validate();
    protected abstract void OnAppReadyRoutine();
    public abstract string GetNicknamePrefix(string assetName);
    public abstract string GetNicknameSuffix(string assetName);
    public abstract void SetNickname(string value, bool isFree);
    public abstract void SetNicknamePrefix(string assetName);
    public abstract void SetNicknameSuffix(string assetName);
    public abstract Sprite? GetPortraitBackground(string assetName);
    public abstract Sprite? GetPortraitForeground(string assetName);
    public abstract Sprite? GetPortraitIcon(string assetName);
    public abstract void SetLocalPlayerPortraitBackgroundName(string value);
    public abstract void SetLocalPlayerPortraitForegroundName(string value);
    public abstract void SetLocalPlayerPortraitName(string value);

    public void OnAppReady()
    {
        // Storage is set before the subclass's routine, so that the routine can already ask parts
        // for IsUnlocked, which reads Storage. Until then Storage is null in spite of its
        // non-nullable type.
        Storage = UserDataFactory.Instance.Instances[saveDefinition.Id];
        OnAppReadyRoutine();
    }

    public string GetLocalPlayerNicknamePrefix() => GetNicknamePrefix(NicknamePrefixName);
    public string GetLocalPlayerNicknameSuffix() => GetNicknameSuffix(NicknameSuffixName);
    public Sprite? GetLocalPlayerPortraitBackground() => GetPortraitBackground(LocalPlayerPortraitBackgroundName);
    public Sprite? GetLocalPlayerPortraitForeground() => GetPortraitForeground(LocalPlayerPortraitForegroundName);
    public Sprite? GetLocalPlayerPortraitIcon() => GetPortraitIcon(LocalPlayerPortraitIconName);
}
