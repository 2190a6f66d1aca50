namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public CharacterSettings Character = new();
}

/// <summary>Settings of the first hero, and of heroes who are summoned more often for a while.</summary>
public sealed class CharacterSettings : AbstractAsset
{
    /// <summary>The first hero of a new player.</summary>
    [Authored(Required = true)] public CharacterDefinition defaultCharacter;

    /// <summary>Grade of the first hero.</summary>
    [Authored] public int grade;

    /// <summary>
    /// Title-data keys for the hero who is summoned more often at the normal shrine: id, last day, and factor of the probability.
    /// </summary>
    [Authored] public string normalPickUpCharacterId = "", normalPickUpEndDate = "", normalPickUpFactor = "";

    /// <summary>The same keys for the special shrine.</summary>
    [Authored] public string specialPickUpCharacterId = "", specialPickUpEndDate = "", specialPickUpFactor = "";

    /// <summary>The banners for those heroes.</summary>
    [Authored] public PickUpItem[] items = [];

    /// <summary>Text key of the message that no hero is selected.</summary>
    [Authored, TextKey] public string notSelectedMsgKey = "";

    public override string ID => nameof(CharacterSettings);

    /// <summary>Returns the banner of a hero. If there is none, returns false and the first banner.</summary>
    public bool TryGetItem(string id, out UIShrineWindowPanelPickUpController? controller)
    {
        var item = Array.Find(items, i => i.Id == id);
        controller = (item ?? items.FirstOrDefault())?.controller;
        return item != null;
    }

    public sealed class PickUpItem
    {
        /// <summary>Id of the hero.</summary>
        [Authored(Required = true)] public string Id = "";

        /// <summary>The banner.</summary>
        [Authored(Required = true)] public UIShrineWindowPanelPickUpController controller;
    }
}
