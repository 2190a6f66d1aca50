using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Saves the expedition on the server. There is only one upload at a time; calls during an upload share the next one.
    public sealed partial class RoguelikeModule
    {
        private readonly List<Action?> waiting = [];
        private bool isStoring;

        /// <summary>
        /// Downloads the saved expedition, unless there already is one in memory, which is always newer. A saved text that can't be read
        /// counts as no expedition.
        /// </summary>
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
                    // Not an error: the player has never been on an expedition.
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

        /// <summary>
        /// Uploads the expedition in the state that it has when the upload starts. After a failure, the player can try again, or quit the
        /// game, which first saves everything else. There is only one question for all waiting calls.
        /// </summary>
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
                // Hides the waiting layer for the question. It is shown again when the upload is repeated.
                if (isEnding) PingSystem.Ping(this, new UILoadDeactivateRequest(0));
                SettingHub.I.UI.OpenRoguelikeUploadConfirmPopup(Localization.Get(Settings.uploadErrorTitleKey), Localization.Get(Settings.uploadErrorMessageKey), () =>
                {
                    if (isEnding) PingSystem.Ping(this, new UILoadActivateRequest(0));
                    StoreNext();
                }, Application.RequestClose);
            });
        }
    }
}
