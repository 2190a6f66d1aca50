using Engine;

[assembly: ContentSetup(typeof(WideRules))]

namespace Engine;

/// <summary>Content check for places in wide windows: an object that has no size there would be invisible by mistake.</summary>
internal static class WideRules
{
    static WideRules() => ContentRules.Add<WhenWide>(static (place, tell) =>
    {
        var (words, owner) = (place.Shape!, place.Owner);
        if (words.HasSize || owner.Components.Any(static c => c is ILayoutContent)) return;
        if (Enumerable.Range(0, 2).Any(axis => words.Shape.AnchorMin[axis] == words.Shape.AnchorMax[axis])) tell($"{owner.Name} vanishes in wide windows: its place there has no size");
    });
}
