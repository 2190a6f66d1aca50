namespace Corvane.Halcyte;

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
        Storage = UserDataFactory.Instance.Instances[saveDefinition.Id];
        OnAppReadyRoutine();
    }

    public string GetLocalPlayerNicknamePrefix() => GetNicknamePrefix(NicknamePrefixName);
    public string GetLocalPlayerNicknameSuffix() => GetNicknameSuffix(NicknameSuffixName);
    public Sprite? GetLocalPlayerPortraitBackground() => GetPortraitBackground(LocalPlayerPortraitBackgroundName);
    public Sprite? GetLocalPlayerPortraitForeground() => GetPortraitForeground(LocalPlayerPortraitForegroundName);
    public Sprite? GetLocalPlayerPortraitIcon() => GetPortraitIcon(LocalPlayerPortraitIconName);
}

/// <summary>One part of a profile that players unlock and choose. The account's storage records whether it is unlocked.</summary>
public abstract class AbstractAccountDataAsset : Asset
{
    private const string IsUnlockedKey = "IsUnlocked";

    /// <summary>Whether every player has the part from the start.</summary>
    [Authored] public bool isUnlocked;

    /// <summary>Tier of the part.</summary>
    [Authored] public Tier? tier;

    /// <summary>Text key of the message when a player chooses the locked part.</summary>
    [Authored] public string notUnlockedMessageKey = "";

    public static AbstractAccountData Parent => App.Instance.AccountData;

    /// <summary>Id of the storage's item that records whether the part is unlocked. The getter creates a missing item.</summary>
    public string StorageItemId
    {
        get
        {
            if (!Parent.Storage.HasItem(Id)) Parent.Storage.TrySetItem(UserDataChunkItem.CreateItem(Id));
            return Id;
        }
    }

    public virtual bool IsUnlocked
    {
        get => Parent.Storage.GetItemBool(StorageItemId, IsUnlockedKey, isUnlocked);
        set => Parent.Storage.SetItemBool(StorageItemId, IsUnlockedKey, value);
    }

    public abstract bool IsSelected { get; }
}

public sealed class NicknamePrefixAsset : AbstractAccountDataAsset
{
    /// <summary>Text key of the words before the name.</summary>
    [Authored] public string localizationKey = "";

    public override bool IsSelected => Id == Parent.NicknamePrefixName;
}

public sealed class NicknameSuffixAsset : AbstractAccountDataAsset
{
    /// <summary>Text key of the words after the name.</summary>
    [Authored] public string localizationKey = "";

    public override bool IsSelected => Id == Parent.NicknameSuffixName;
}

public sealed class PortraitBackgroundAsset : AbstractAccountDataAsset
{
    /// <summary>Picture behind the portrait.</summary>
    [Authored] public Sprite? image;

    public override bool IsSelected => Id == Parent.LocalPlayerPortraitBackgroundName;
}

public sealed class PortraitForegroundAsset : AbstractAccountDataAsset
{
    /// <summary>Frame around the portrait.</summary>
    [Authored] public Sprite? image;

    public override bool IsSelected => Id == Parent.LocalPlayerPortraitForegroundName;
}

/// <summary>A portrait. It is unlocked for players who own the character with the same id.</summary>
public sealed class PortraitIconAsset : AbstractAccountDataAsset
{
    /// <summary>Picture of the portrait.</summary>
    [Authored] public Sprite? image;

    public override bool IsSelected => Id == Parent.LocalPlayerPortraitIconName;

    public override bool IsUnlocked
    {
        get => base.IsUnlocked || CharacterFactory.Instance.Instances.ContainsKey(Id);
        set => base.IsUnlocked = value;
    }
}
