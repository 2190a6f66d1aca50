using Stellan.UI;

[assembly: ContentSetup(typeof(ScalerRules))]

namespace Stellan.UI;

/// <summary>What the content check asks of canvases that fit themselves to the window: in a wide one somebody has to tell them.</summary>
internal static class ScalerRules
{
    static ScalerRules() => ContentRules.Add<CanvasScaler>(static (scaler, tell) =>
    {
        var owner = scaler.Owner;
        // The root that all screens include is none by itself.
        bool isFitted = owner.Get<AbstractUICanvas>() != null || owner.Get<CanvasAspectRatioRefresher>() != null || owner.Get<PaperZoom>() != null;
        if (!isFitted && owner.Parent?.GetAbove<Canvas>() == null)
            tell($"{owner.Name} is as wide as the window, however wide that is: it is no screen, so it needs a CanvasAspectRatioRefresher");
    });
}
