using Stellan.UI;

[assembly: ContentSetup(typeof(ScalerRules))]

namespace Stellan.UI;

/// <summary>Content rule for canvases that fit themselves to the window: another component has to adapt them to wide windows.</summary>
internal static class ScalerRules
{
    static ScalerRules() => ContentRules.Add<CanvasScaler>(static (scaler, tell) =>
    {
        var owner = scaler.Owner;
        // The common root of all screens has no screen component of its own, but a PaperZoom.
        bool isFitted = owner.Get<AbstractUICanvas>() != null || owner.Get<CanvasAspectRatioRefresher>() != null || owner.Get<PaperZoom>() != null;
        if (!isFitted && owner.Parent?.GetAbove<Canvas>() == null)
            tell($"{owner.Name} is as wide as the window, however wide that is: it is no screen, so it needs a CanvasAspectRatioRefresher");
    });
}
