namespace Stellan.Alpha;

/// <summary>A list of quests, in the order in which they are shown.</summary>
public sealed class QuestCollectionAsset : AbstractAsset
{
    /// <summary>
    /// The quests, in the order in which they are shown. A quest that isn't in any collection doesn't appear in the game.
    /// </summary>
    [Authored] public List<AbstractQuestAsset> questAssets = [];

    public override string ID => Id;

    public int Count => questAssets.Count;

    public AbstractQuestAsset this[int index] => questAssets[index];

    public AbstractQuestAsset? Find(Predicate<AbstractQuestAsset> match) => questAssets.Find(match);

    public bool TryFind(Predicate<AbstractQuestAsset> match, [NotNullWhen(true)] out AbstractQuestAsset? asset) => (asset = Find(match)) != null;

    public void ForEach(Action<AbstractQuestAsset> action) => questAssets.ForEach(action);

    public bool Exists(Predicate<AbstractQuestAsset> match) => questAssets.Exists(match);
}

/// <summary>The quests of all events.</summary>
public sealed class SelectableQuestCollectionAsset : AbstractAsset
{
    /// <summary>The collections by the number of the event's world.</summary>
    [Authored] public Dictionary<string, QuestCollectionAsset> questData = [];

    public override string ID => Id;

    public QuestCollectionAsset? GetCollectionAsset(string key) => questData.GetValueOrDefault(key);
}
