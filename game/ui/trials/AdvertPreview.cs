/*
 * Answers a rewarded-ad request with a refusal message made from the unit id, invoking neither
 * callback.
 */
namespace Stellan.Beta;

internal static class AdvertPreview
{
    public static void PlayHostedRewardedAd(this ProjectManager.AdvertisementModule _, string unitId, Action? onSuccess, Action? onError) => UIMessageOverlay.ShowRefusal(unitId);
}
