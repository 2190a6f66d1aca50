namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class AdvertisementModule(ProjectManager owner) : EmptyWritableModule(owner, "Advertisement", static () => SettingHub.I.Advertisement.saveData)
    {
        /// <summary>Asks for adverts again: the player may have changed the choices.</summary>
        public void Activate() { }

        /// <summary>The player has bought the adverts away.</summary>
        public bool IsAdvertisementFree => false;

        public void PlayHostedRewardedAd(string unitId, Action? successCallback, Action? errorCallback = null) => errorCallback?.Invoke();
    }
}
