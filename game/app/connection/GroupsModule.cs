using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// The player's group on the server, which divides all players into groups. The game doesn't start before the player has one.
    /// </summary>
    public sealed class GroupsModule(ProjectManager owner) : AbstractModule(owner)
    {
        private const int MostRetries = 3;
        private const double RetryDelay = 1;
        private const string True = EventData.ParamValues.True, False = EventData.ParamValues.False;

        /// <summary>Whether the player's group is known.</summary>
        public bool HasMyGroup { get; private set; }

        public bool MyGroupDownloaded { get; private set; }

        public BackendGroup? MyGroup { get; private set; }

        public bool GroupListDownloaded { get; private set; }

        /// <summary>All groups downloaded so far. A second download adds the same groups again.</summary>
        public List<BackendGroup> GroupList { get; } = [];

        /// <summary>Key with which the next page of the list is requested.</summary>
        public string LastKey { get; private set; } = "";

        /// <summary>Number of failed steps since the validation began.</summary>
        public int ValidationRetryCount { get; private set; }

        private static GroupsSettings Settings => SettingHub.I.Groups;

        private static IBackendGroups Server => GameServices.Backend.Groups;

        public override void Initialize() { }

        public void DownloadMyGroup(Action<BackendReturnObject>? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            const string place = $"[{nameof(GroupsModule)}.{nameof(DownloadMyGroup)}]";
            Log.Info($"{place} begin...");
            Server.GetMyGroup().Send(reply =>
            {
                MyGroupDownloaded = reply.IsSuccess;
                MyGroup = reply.IsSuccess ? BackendGroup.ReadAll(reply).FirstOrDefault() : null;
                HasMyGroup = MyGroup is { Name.Length: > 0 };
                if (HasMyGroup) Log.Info($"{place} done.\n{MyGroup}");
                else if (reply.IsSuccess) Log.Info($"{place} empty.");
                else if (reply.StatusCode == "404") Log.Info($"{place} error\n{reply}");
                else Log.Error($"{place} error\n{reply}");
                (reply.IsSuccess ? successCallback : errorCallback)?.Invoke(reply);
            });
        }

        /// <summary>Downloads the list of groups, page by page.</summary>
        public void DownloadGroupList(Action<BackendReturnObject>? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            const string place = $"[{nameof(GroupsModule)}.{nameof(DownloadGroupList)}]";
            Log.Info(LastKey.Length > 0 ? $"{place} continue; LastKey = {LastKey}" : $"{place} begin...");
            Server.GetGroups(Settings.downloadLimit, LastKey).Send(reply =>
            {
                if (!reply.IsSuccess)
                {
                    Log.Error($"{place} error\n{reply}");
                    errorCallback?.Invoke(reply);
                    return;
                }
                var page = BackendGroup.ReadAll(reply);
                LastKey = reply.ContinuationKey;
                GroupList.AddRange(page);
                if (page.Count >= Settings.downloadLimit && LastKey.Length > 0)
                {
                    Log.Info($"{place} success & continue; LastKey = {LastKey}");
                    DownloadGroupList(successCallback, errorCallback);
                    return;
                }
                GroupListDownloaded = GroupList.Count > 0;
                Log.Info($"{place} success & complete");
                successCallback?.Invoke(reply);
            });
        }

        /// <summary>Joins a group. Does nothing if the group is null.</summary>
        public void SelectMyGroup(BackendGroup? group, Action<BackendReturnObject>? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            const string place = $"[{nameof(GroupsModule)}.{nameof(SelectMyGroup)}]";
            if (group == null) return;
            Server.SetMyGroup(group.Uuid, group.Name).Send(reply =>
            {
                if (reply.IsSuccess)
                {
                    (MyGroup, HasMyGroup) = (group, true);
                    Log.Info($"{place} success; MyGroup = {group}");
                }
                else Log.Error($"{place} error\n{reply}");
                (reply.IsSuccess ? successCallback : errorCallback)?.Invoke(reply);
            });
        }

        /// <summary>
        /// Ensures that the player has a group. If there is none yet, the player joins one automatically or chooses one in a popup. An
        /// alert opens if that fails.
        /// </summary>
        public void ValidateMyGroup()
        {
            if (Application.IsEditor)
            {
                HasMyGroup = true;
                return;
            }
            ValidationRetryCount = 0;
            TryToValidate();
        }

        private static void Report(string step, string result, params ReadOnlySpan<EventData> more) => App.Instance.AnalyticsEventLogger?.SendEventV2(EventData.EventNames.ValidateGroup,
            [new(EventData.ParamNames.Step, step), new(EventData.ParamNames.Result, result), .. more]);

        private static EventData ErrorOf(BackendReturnObject reply) => new(EventData.ParamNames.Message, $"error={reply.ErrorCode}");

        private void TryToValidate() => DownloadMyGroup(_ =>
        {
            Report(EventData.ParamValues.GetCache, True, NameOfMyGroup());
            if (!HasMyGroup) FindGroup();
        }, reply =>
        {
            Report(EventData.ParamValues.GetCache, False, ErrorOf(reply));
            if (reply.StatusCode == "404") FindGroup();
            else Retry(reply);
        });

        private void FindGroup() => DownloadGroupList(_ =>
        {
            Report(EventData.ParamValues.GetCollection, True, new EventData(EventData.ParamNames.GroupIds, string.Join(",", GroupList.Select(static g => g.Name))));
            bool isProduction = SettingHub.I.App.Environment == Environments.Production;
            if (isProduction && Settings.useGroup)
            {
                SettingHub.I.UI.OpenGroupsPopup();
                return;
            }
            string uuid = isProduction ? Settings.defaultGroupId : Settings.testerGroupId;
            if (GroupList.Find(g => g.Uuid == uuid) is { } group) Join(group);
            else AlertMissingGroup(uuid);
        }, reply =>
        {
            Report(EventData.ParamValues.GetCollection, False, ErrorOf(reply));
            Retry(reply);
        });

        private void Join(BackendGroup group) => SelectMyGroup(group, _ => Report(EventData.ParamValues.SetCache, True, NameOfMyGroup()), reply =>
        {
            Report(EventData.ParamValues.SetCache, False, ErrorOf(reply));
            Retry(reply);
        });

        private EventData NameOfMyGroup() => new(EventData.ParamNames.GroupId, MyGroup?.Name ?? "");

        private void AlertMissingGroup(string uuid)
        {
            Log.Error($"[{nameof(GroupsModule)}.{nameof(ValidateMyGroup)}] no group has the id {uuid}");
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get(Settings.groupListEmptyTitleKey), Localization.Get(Settings.groupListEmptyMessageKey),
                ValidateMyGroup, App.Instance.Quit, true, "Answer.TryAgain", "Answer.Quit");
        }

        private void Retry(BackendReturnObject reply)
        {
            ValidationRetryCount++;
            if (ValidationRetryCount > MostRetries)
            {
                Report(EventData.ParamValues.Retry, False);
                SettingHub.I.ServerError.OpenAlert(reply, App.Instance.Quit);
                return;
            }
            App.Instance.AnalyticsEventLogger?.SendEventV2(EventData.EventNames.ValidateGroup,
                [new(EventData.ParamNames.Step, EventData.ParamValues.Retry), new EventData(EventData.ParamNames.Count, (long)ValidationRetryCount)]);
            Owner.CallLater(TryToValidate, RetryDelay);
        }
    }
}
