namespace Autoplay;

// The current fair, and the garden, which is always open.
public sealed partial class Player
{
    /// <summary>Claims tickets, stamps and quests, plays as long as there are tickets, and exchanges what was won for goods.</summary>
    public void VisitFairs()
    {
        if (!Locks.IsStoreUnlocked) return;
        Visit("ToEvent/Enter", ProjectManager.I.Dimension.ActiveEventDimension!);
        Visit("ToSpecial/Enter", SettingHub.I.Dimension.specialDimension!);
    }

    private void Visit(string way, DimensionAsset fair)
    {
        Touch("Buttons/World");
        if (Script.Sees("Portals/Leave")) Touch("Portals/Leave");
        _script.Wait(1);
        Touch(way);
        _script.Wait(2);
        Enter("Packs");
        if (Script.Sees("Free/Pay/Take")) Touch("Free/Pay/Take");
        Enter("Packs");
        if (Script.Sees("Watch/Pay/Watch")) Get("Watch/Pay/Watch");
        Enter("Card");
        if (Script.Sees("Window/Take")) Touch("Window/Take");
        Enter("Quests");
        if (Script.CanTap("List/All")) Touch("List/All");
        var stage = GameStageFactory.Instance.Instances[((EventDimensionData)fair.spec.data!).stages[0].Id];
        while (FindPlan(stage) is { } plan)
        {
            Enter("Levels");
            plan();
        }
        Enter("Stalls");
        Trade();
        GoHome();
    }

    private void Enter(string place)
    {
        CloseAll();
        Touch($"{place}/Name/Open");
    }
}
