namespace Stellan.Beta;

/// <summary>Tells the player on the map that a place has been won from its keeper, what it pays, and that a hero can stay there.</summary>
public sealed class PlaceNews : Component, IPingReceiver
{
    protected override void OnCreate() => this.Listen<NodeConqueredEvent>(OnConquered);

    private static UINewsPopup? Tell(Node node)
    {
        if (!NodeHarvestMonitor.Instance.TryGetNodeReward(node.Id, out var rewards)) return null;
        string pay = Localization.Get("Map.PlaceWon.Body", Localization.Get(rewards![0].Currency.Definition.NameKey), CurrencyFactory.Instance.ToAbbreviatedString(rewards[0].ValueFiltered),
            (int)(NodeHarvestMonitor.Instance.Interval / 60));
        return SettingHub.I.UI.OpenNewsPopup(new UINews(node.Definition.Icon, Localization.Get("Map.PlaceWon", Localization.Get(node.Definition.NameKey)),
            $"{Localization.Get(node.Definition.DescKey)}\n{pay}", "Party.Select", () => NodeContext.ChooseCharacter(node)));
    }

    private bool OnConquered(NodeConqueredEvent e)
    {
        var node = NodeFactory.Instance.Instances[e.NodeId];
        Floor.Ask(Turn.MapNews, () => Tell(node));
        return false;
    }
}
