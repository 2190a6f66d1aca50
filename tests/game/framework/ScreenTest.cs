namespace Tests.Game.Screens;

/// <summary>Base of tests that use the game's own screens with the pointer.</summary>
public abstract class ScreenTest() : PlaygroundTest(true)
{
    protected static UISettings Screens => SettingHub.I.UI;

    protected static T Shown<T>() where T : Component => World.Find<T>() ?? throw new InvalidOperationException($"No {typeof(T).Name} is open");

    /// <summary>Taps an object, which is given by its name or the end of its path, and then gives the screens some time.</summary>
    protected static void Tap(string name, double secondsAfter = 0.5)
    {
        Assert.True(Pointer.Tap(Named(name)), $"{name} can't be reached");
        Run(secondsAfter);
        if (!Pointer.IsBusy) return;
        // If something has just changed there, the tap is delayed.
        while (Pointer.IsBusy) Run();
        Run(secondsAfter);
    }

    /// <summary>Clicks on an object at once, even if the click is ignored because something has just changed there.</summary>
    protected static void Click(string name)
    {
        var place = Pointer.FindPoint(Named(name))!.Value;
        foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = place });
        Run(0.1);
    }

    protected static SceneObject Named(string name) => World.Find(name) ?? throw new InvalidOperationException($"There is no {name}");

    protected static IEnumerable<string> FindShown(UIHeroRow row) => row.places.Where(static p => p.Owner.ActiveSelf).Select(static p => p.Character!.Id);
}
