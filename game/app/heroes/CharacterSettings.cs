namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public CharacterSettings Character = new();
}

/// <summary>The first character, and those that the shrine makes likelier for a while.</summary>
public sealed class CharacterSettings : AbstractAsset
{
    /// <summary>The hero with whom a new player begins.</summary>
    [Authored(Required = true)] public CharacterDefinition defaultCharacter;

    /// <summary>The grade that the first character comes with.</summary>
    [Authored] public int grade;

    /// <summary>Title-data keys of the likelier character: id, last day, how much likelier.</summary>
    [Authored] public string normalPickUpCharacterId = "", normalPickUpEndDate = "", normalPickUpFactor = "";

    /// <summary>The same of the special shrine.</summary>
    [Authored] public string specialPickUpCharacterId = "", specialPickUpEndDate = "", specialPickUpFactor = "";

    /// <summary>The shrine's banners of those characters.</summary>
    [Authored] public PickUpItem[] items = [];

    /// <summary>Text key: no character is chosen.</summary>
    [Authored, TextKey] public string notSelectedMsgKey = "";

    public override string ID => nameof(CharacterSettings);

    /// <summary>For a character without a banner, false and the first one.</summary>
    public bool TryGetItem(string id, out UIShrineWindowPanelPickUpController? controller)
    {
        var item = Array.Find(items, i => i.Id == id);
        controller = (item ?? items.FirstOrDefault())?.controller;
        return item != null;
    }

    public sealed class PickUpItem
    {
        /// <summary>The character who comes more often while his banner hangs.</summary>
        [Authored(Required = true)] public string Id = "";

        /// <summary>The banner that says so.</summary>
        [Authored(Required = true)] public UIShrineWindowPanelPickUpController controller;
    }
}
