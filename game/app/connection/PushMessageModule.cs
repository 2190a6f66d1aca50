namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Registers this device's address for push messages with the server, once per start. The address is never logged.</summary>
    public sealed class PushMessageModule(ProjectManager owner) : AbstractModule(owner)
    {
        public override void Initialize() => Listen<LoadExtraDataEvent>(OnLoadExtraData);

        private static bool OnLoadExtraData(LoadExtraDataEvent _)
        {
            if (AnalyticsManager.I.AnalyticsApp != null) GameServices.Current.PushMessages.RequestToken(OnToken);
            return true;
        }

        private static void OnToken(string? token)
        {
            if (token == null)
            {
                Log.Error($"[{nameof(PushMessageModule)}.{nameof(OnToken)}] token request failed");
                return;
            }
            Log.Info($"[{nameof(PushMessageModule)}.{nameof(OnToken)}] token request succeeded");
            GameServices.Backend.Account.RegisterPushToken(token).Send(static reply =>
            {
                if (reply.IsSuccess) Log.Info($"[{nameof(PushMessageModule)}.UploadToken] {reply}");
                else Log.Error($"[{nameof(PushMessageModule)}.UploadToken] {reply}");
            });
        }
    }
}
