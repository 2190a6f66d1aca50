namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public GroupsSettings Groups = new();
}

/// <summary>The groups into which the server divides its players.</summary>
public sealed class GroupsSettings : AbstractAsset
{
    /// <summary>Players choose their group.</summary>
    [Authored] public bool useGroup;

    /// <summary>Title-data key of the group for new players.</summary>
    [Authored] public string titleDataGroupKey = "";

    /// <summary>Groups that are asked for at once.</summary>
    [Authored(Min = 1)] public int downloadLimit = 100;

    /// <summary>The group of builds for developers, and that of players.</summary>
    [Authored] public string testerGroupId = "", defaultGroupId = "";

    /// <summary>Text keys: there is no group, none is chosen.</summary>
    [Authored, TextKey] public string groupListEmptyTitleKey = "System.Groups.GroupListEmpty.Title", groupListEmptyMessageKey = "System.Groups.GroupListEmpty.Message", emptySelectionMessageKey = "System.Groups.EmptySelection";

    public override string ID => Id;
}
