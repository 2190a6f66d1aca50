namespace Autoplay;

// The fair that runs, and the garden that is always there.
public sealed partial class Player
{
    /// <summary>Takes tickets, stamps and quests, plays as far as the tickets reach, and trades what was won.</summary>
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
