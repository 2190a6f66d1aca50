using System.Collections;

namespace Stellan.Beta;

public sealed class PopupAsset : EmptyAsset
{
    /// <summary>When an offer comes: with time, or by what the player does.</summary>
    public enum PopupType
    {
        Generic = 0,
        Dynamic = 1,
    }
}

/// <summary>An offer that runs, or could.</summary>
public sealed class PopupAssetInstance(string id, PopupAsset.PopupType type)
{
    public string ID => id;

    public PopupAsset.PopupType PopupType => type;

    public bool IsActive => false;

    /// <summary>It was shown fewer than two times.</summary>
    public bool IsStart => true;
}

public sealed class PopupAssetInstanceCollection : EmptyAssetInstanceCollection, IEnumerable<PopupAssetInstance>
{
    public IEnumerator<PopupAssetInstance> GetEnumerator() => Enumerable.Empty<PopupAssetInstance>().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
