using Corvane.Halcyte.Assets;

namespace Corvane.Halcyte;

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
