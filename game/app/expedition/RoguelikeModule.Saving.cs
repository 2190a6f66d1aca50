using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // The run on the server. One upload at a time: whoever asks meanwhile shares the next one.
    public sealed partial class RoguelikeModule
    {
        private readonly List<Action?> waiting = [];
        private bool isStoring;

        /// <summary>Gets the run, unless there is one: that is always the newer one. A text that can't be read counts as none.</summary>
        public void DownloadSaveData(Action<BackendReturnObject?>? successCallback, Action<BackendReturnObject?>? errorCallback)
        {
            const string place = $"[{nameof(RoguelikeModule)}.{nameof(DownloadSaveData)}]";
            Log.Info($"{place} begin.");
            if (run != null)
            {
                Log.Info($"{place} saveData already exists.");
                successCallback?.Invoke(null);
                return;
            }
            GameServices.Backend.Tables.DownloadCloudSave(Settings.tableName).Send(reply =>
            {
                if (!reply.IsSuccess)
                {
                    // Who has never been on an expedition has none.
                    if (reply.StatusCode == "404") Log.Info($"{place} empty.");
                    else Log.Warning($"{place} failed;\n{reply}");
                    errorCallback?.Invoke(reply);
                    return;
                }
                string text = reply.GetText("text");
                Log.Info($"{place} json received;\n{text}");
                run = RoguelikeModuleSaveData.FromJson(text);
                if (run == null) Log.Warning($"{place} the stored run can't be read; a new one can begin.");
                else Log.Info($"{place} success.");
                successCallback?.Invoke(reply);
            });
        }

        public void UploadSaveData(Action<BackendReturnObject?>? successCallback, Action<BackendReturnObject?>? errorCallback)
        {
            const string place = $"[{nameof(RoguelikeModule)}.{nameof(UploadSaveData)}]";
            Log.Info($"{place} begin.");
            if (run == null)
            {
                Log.Warning($"{place} saveData not found.");
                successCallback?.Invoke(null);
                return;
            }
            string text = run.ToJson();
            Log.Info($"{place} json created;\n{text}");
            PingSystem.Ping(this, new RoguelikeUploadStartEvent());
            GameServices.Backend.Tables.UploadCloudSave(Settings.tableName, text).Send(reply =>
            {
                PingSystem.Ping(this, new RoguelikeUploadEndEvent());
                if (reply.IsSuccess)
                {
                    Log.Info($"{place} success.");
                    successCallback?.Invoke(reply);
                }
                else
                {
                    Log.Warning($"{place} failed;\n{reply}");
                    errorCallback?.Invoke(reply);
                }
            });
        }

        /// <summary>Uploads the run as it is then. After a failure the player decides between another try and the game's end; one question stands for all who wait.</summary>
        public void Store(Action? onStored)
        {
            waiting.Add(onStored);
            if (!isStoring) StoreNext();
        }

        private void StoreNext()
        {
            isStoring = true;
            int served = waiting.Count;
            UploadSaveData(_ =>
            {
                var callbacks = waiting[..served];
                waiting.RemoveRange(0, served);
                isStoring = false;
                foreach (var callback in callbacks) callback?.Invoke();
                if (waiting.Count > 0 && !isStoring) StoreNext();
            }, _ =>
            {
                // The waiting layer comes back when the run's end is sent again.
                if (isEnding) PingSystem.Ping(this, new UILoadDeactivateRequest(0));
                SettingHub.I.UI.OpenRoguelikeUploadConfirmPopup(Localization.Get(Settings.uploadErrorTitleKey), Localization.Get(Settings.uploadErrorMessageKey), () =>
                {
                    if (isEnding) PingSystem.Ping(this, new UILoadActivateRequest(0));
                    StoreNext();
                }, App.Instance.Quit, "Answer.TryAgain", "Answer.Quit");
            });
        }
    }
}
