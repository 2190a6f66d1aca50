using Corvane.Halcyte.Assets;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.DataBind;

/// <summary>The player's account: name, portrait, level and experience.</summary>
public sealed class AccountContext() : TableContext<AccountContext>(Table)
{
    private static class Part
    {
        public const int Account = 1, Score = 2;
    }

    private static readonly ContextTable<AccountContext> Table = new()
    {
        Values =
        {
            { "Nickname", Part.Account, static _ => Data.Nickname },
            { "HasNickname", Part.Account, static _ => Data is FablewickAccountData { HasNickname: true } },
            { "NicknamePrefix", Part.Account, static _ => Data.GetLocalPlayerNicknamePrefix() },
            { "NicknameSuffix", Part.Account, static _ => Data.GetLocalPlayerNicknameSuffix() },
            { "Portrait", Part.Account, static _ => Data.GetLocalPlayerPortraitIcon() },
            { "PortraitBackground", Part.Account, static _ => Data.GetLocalPlayerPortraitBackground() },
            { "PortraitForeground", Part.Account, static _ => Data.GetLocalPlayerPortraitForeground() },
            { "Level", Part.Account, static _ => Levels.Level },
            { "LevelPlusOne", Part.Account, static _ => Levels.Level + 1 },
            { "IsLevelMax", Part.Account, static _ => Levels.IsLevelMax },
            { "ExpRequired", Part.Account, static _ => Levels.ExpRequired },
            { "Exp", Part.Account, static _ => Levels.Exp },
            { "ExpValueOverMax", Part.Account, static _ => $"{Levels.Exp}/{Levels.ExpRequired}" },
            // The highest score of all saved parties.
            { "BattleScore", Part.Score, static _ => DataHub.LoadoutContexts.Select(static l => l.BattleScore).Append(0).Max() },
        },
        Actions =
        {
            { "OpenNickname", static _ => OpenNickname() },
            { "OpenPortraits", static _ => SettingHub.I.UI.OpenPortraitPopup() },
        },
    };

    public override string ID => "";

    private static AbstractAccountData Data => App.Instance.AccountData;

    private static AccountLevelMonitor Levels => AccountLevelMonitor.Instance;

    public void Initialize()
    {
        Refresh();
        Listen<AccountChangedEvent>(_ => RefreshPart(Part.Account));
        Listen<LoadoutContextPropertyChanged>(_ => RefreshPart(Part.Score));
    }

    public void Deinitialize() => Unlisten();

    private static void OpenNickname()
    {
        if (ProjectManager.I.UI.IsNicknameUnlocked) SettingHub.I.UI.OpenNicknamePopup("");
        else ProjectManager.I.UI.Context.ShowNicknameLockedMessage();
    }

    private bool RefreshPart(int part)
    {
        Refresh(part);
        return true;
    }
}
