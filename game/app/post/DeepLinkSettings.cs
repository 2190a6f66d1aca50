namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public DeepLinkSettings DeepLink = new();
}

/// <summary>Settings of links that lead to a screen of the game instead of a web page.</summary>
public sealed class DeepLinkSettings : AbstractAsset
{
    /// <summary>Beginning of the addresses that are such links.</summary>
    [Authored]
    public string dummyUrl = "";

    public override string ID => Id;
}

/// <summary>Sent when the player has followed a link into the game.</summary>
public readonly record struct DeepLinkRequestedEvent(string Url, IReadOnlyDictionary<string, string> Queries);
