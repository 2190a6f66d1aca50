namespace Corvane.Halcyte;

/// <summary>The player's public profile: a name with its ornaments, and a portrait of three parts. The title keeps it.</summary>
public abstract class AbstractAccountData : Asset
{
    /// <summary>The storage that holds the profile.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Known from the ready step on.</summary>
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

/// <summary>One part of a profile that players unlock and choose. Whether it is unlocked is kept in the account's storage.</summary>
public abstract class AbstractAccountDataAsset : Asset
{
    private const string IsUnlockedKey = "IsUnlocked";

    /// <summary>Every player has it from the first day on.</summary>
    [Authored] public bool isUnlocked;

    /// <summary>How rare it is.</summary>
    [Authored] public Tier? tier;

    /// <summary>Said when a locked one is chosen.</summary>
    [Authored] public string notUnlockedMessageKey = "";

    public static AbstractAccountData Parent => App.Instance.AccountData;

    /// <summary>Makes the item that remembers it when there is none yet.</summary>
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
    /// <summary>Text key of what stands before the name.</summary>
    [Authored] public string localizationKey = "";

    public override bool IsSelected => Id == Parent.NicknamePrefixName;
}

public sealed class NicknameSuffixAsset : AbstractAccountDataAsset
{
    /// <summary>Text key of what stands behind the name.</summary>
    [Authored] public string localizationKey = "";

    public override bool IsSelected => Id == Parent.NicknameSuffixName;
}

public sealed class PortraitBackgroundAsset : AbstractAccountDataAsset
{
    /// <summary>Lies behind the portrait.</summary>
    [Authored] public Sprite? image;

    public override bool IsSelected => Id == Parent.LocalPlayerPortraitBackgroundName;
}

public sealed class PortraitForegroundAsset : AbstractAccountDataAsset
{
    /// <summary>Frames the portrait.</summary>
    [Authored] public Sprite? image;

    public override bool IsSelected => Id == Parent.LocalPlayerPortraitForegroundName;
}

/// <summary>Who owns the character of the same name may use its portrait.</summary>
public sealed class PortraitIconAsset : AbstractAccountDataAsset
{
    /// <summary>The portrait itself.</summary>
    [Authored] public Sprite? image;

    public override bool IsSelected => Id == Parent.LocalPlayerPortraitIconName;

    public override bool IsUnlocked
    {
        get => base.IsUnlocked || CharacterFactory.Instance.Instances.ContainsKey(Id);
        set => base.IsUnlocked = value;
    }
}
