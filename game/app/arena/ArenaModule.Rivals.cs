using Services;
using Wendmoor.Fablewick.Types;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        /// <summary>Reads the parties that a player stored last, and keeps nothing.</summary>
        /// <param name="userInDate">Names the player.</param>
        /// <param name="successCallback">Gets them.</param>
        /// <param name="errorCallback">Gets a successful answer when the player has no parties.</param>
        public void DownloadRivalData(string userInDate, Action<ArenaRivalData>? successCallback, Action<BackendReturnObject>? errorCallback) =>
            GameServices.Backend.Tables.ReadLatest(SettingHub.I.arena.rivalTableName, [userInDate]).Send(reply =>
            {
                const string place = $"[{nameof(ArenaModule)}.{nameof(DownloadRivalData)}]";
                if (!reply.IsSuccess) Log.Error($"{place} rival reading failed;\n{reply}");
                else
                {
                    Log.Info($"{place} rival reading success; result:\n{reply}");
                    if (ArenaRivalData.TryParseDictionary(reply, out var rivals) && rivals.Count > 0)
                    {
                        successCallback?.Invoke(rivals.Values.First());
                        return;
                    }
                }
                errorCallback?.Invoke(reply);
            });
    }
}
