namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public GroupsSettings Groups = new();
}

/// <summary>Settings of the groups into which the server divides its players.</summary>
public sealed class GroupsSettings : AbstractAsset
{
    /// <summary>Whether players choose their group.</summary>
    [Authored] public bool useGroup;

    /// <summary>Title-data key of the group for new players.</summary>
    [Authored] public string titleDataGroupKey = "";

    /// <summary>Number of groups per request.</summary>
    [Authored(Min = 1)] public int downloadLimit = 100;

    /// <summary>Ids of the group for development builds and of the group for players.</summary>
    [Authored] public string testerGroupId = "", defaultGroupId = "";

    /// <summary>Text keys of the messages that there is no group and that none is selected.</summary>
    [Authored, TextKey] public string groupListEmptyTitleKey = "System.Groups.GroupListEmpty.Title",
        groupListEmptyMessageKey = "System.Groups.GroupListEmpty.Message", emptySelectionMessageKey = "System.Groups.EmptySelection";

    public override string ID => Id;
}
