namespace Stellan.Beta;

/// <summary>Tells on the map which place was won from its keeper, what it pays, and that somebody can stay there.</summary>
public sealed class PlaceNews : Component, IPingReceiver
{
    private readonly Queue<Node> _won = new();

    protected override void OnCreate() => PingSystem.Listen<NodeConqueredEvent>(this, OnConquered);

    protected override void OnFrame()
    {
        if (_won.Count == 0 || DialogueQueue.HasLastWords || ProjectManager.I.UI is not { TargetEscape: UIWorldWindow, HasBufferedCanvas: false }) return;
        var node = _won.Dequeue();
        if (!NodeHarvestMonitor.Instance.TryGetNodeReward(node.Id, out var rewards)) return;
        string pay = Localization.Get("Map.PlaceWon.Body", Localization.Get(rewards![0].Currency.Definition.NameKey), CurrencyFactory.Instance.ToAbbreviatedString(rewards[0].ValueFiltered),
            (int)(NodeHarvestMonitor.Instance.Interval / 60));
        SettingHub.I.UI.BufferNewsPopup(new UINews(node.Definition.Icon, Localization.Get("Map.PlaceWon", Localization.Get(node.Definition.NameKey)), $"{Localization.Get(node.Definition.DescKey)}\n{pay}", "Party.Select", () => NodeContext.ChooseCharacter(node)));
    }

    protected override void OnDestroy() => PingSystem.Unlisten<NodeConqueredEvent>(this, OnConquered);

    private bool OnConquered(NodeConqueredEvent e)
    {
        _won.Enqueue(NodeFactory.Instance.Instances[e.NodeId]);
        return false;
    }
}
