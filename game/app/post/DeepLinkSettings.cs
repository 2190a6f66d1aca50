namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public DeepLinkSettings DeepLink = new();
}

/// <summary>Links that lead to a screen of the game instead of a page.</summary>
public sealed class DeepLinkSettings : AbstractAsset
{
    /// <summary>The address that such links begin with.</summary>
    [Authored]
    public string dummyUrl = "";

    public override string ID => Id;
}

/// <summary>Someone followed a link into the game.</summary>
public readonly record struct DeepLinkRequestedEvent(string Url, IReadOnlyDictionary<string, string> Queries);
