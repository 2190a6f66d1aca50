using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte;
using Corvane.Halcyte.AppComponents;
using Engine;
using Stellan.Beta;
using Wendmoor.Fablewick;
using Wendmoor.Fablewick.FactoryTypeHelpers;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.DataBind;

/// <summary>The player's own account for screens: name, portrait, level and experience.</summary>
public sealed class AccountContext : AbstractContext, IPingReceiver
{
    private readonly Property<string> _nickname = new(), _nicknamePrefix = new(), _nicknameSuffix = new(), _expValueOverMax = new();
    private readonly Property<Sprite> _portrait = new(), _portraitBackground = new(), _portraitForeground = new();
    private readonly Property<int> _level = new(), _levelPlusOne = new(), _expRequired = new(), _exp = new(), _battleScore = new();
    private readonly Property<bool> _isLevelMax = new();

    public override string ID => "";

    public void Initialize()
    {
        Refresh();
        PingSystem.Listen<AccountChangedEvent>(this, OnAccountChanged);
    }

    public void Deinitialize() => PingSystem.Unlisten<AccountChangedEvent>(this, OnAccountChanged);

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["Nickname"] = _nickname,
        ["NicknamePrefix"] = _nicknamePrefix,
        ["NicknameSuffix"] = _nicknameSuffix,
        ["Portrait"] = _portrait,
        ["PortraitBackground"] = _portraitBackground,
        ["PortraitForeground"] = _portraitForeground,
        ["Level"] = _level,
        ["LevelPlusOne"] = _levelPlusOne,
        ["IsLevelMax"] = _isLevelMax,
        ["ExpRequired"] = _expRequired,
        ["Exp"] = _exp,
        ["ExpValueOverMax"] = _expValueOverMax,
        ["BattleScore"] = _battleScore,
        ["OpenNickname"] = (Action)OpenNickname,
        ["OpenPortraits"] = (Action)OpenPortraits,
    };

    private static void OpenNickname()
    {
        if (ProjectManager.I.UI.IsNicknameUnlocked) SettingHub.I.UI.OpenNicknamePopup("");
    }

    private static void OpenPortraits() => SettingHub.I.UI.OpenPortraitPopup();

    private bool OnAccountChanged(AccountChangedEvent _)
    {
        Refresh();
        return true;
    }

    private void Refresh()
    {
        AbstractAccountData data = App.Instance.AccountData;
        _nickname.Value = data.Nickname;
        (_nicknamePrefix.Value, _nicknameSuffix.Value) = (data.GetLocalPlayerNicknamePrefix(), data.GetLocalPlayerNicknameSuffix());
        _portrait.Value = data.GetLocalPlayerPortraitIcon();
        _portraitBackground.Value = data.GetLocalPlayerPortraitBackground();
        _portraitForeground.Value = data.GetLocalPlayerPortraitForeground();

        var monitor = AccountLevelMonitor.Instance;
        (_level.Value, _levelPlusOne.Value, _isLevelMax.Value) = (monitor.Level, monitor.Level + 1, monitor.IsLevelMax);
        (_expRequired.Value, _exp.Value) = (monitor.ExpRequired, monitor.Exp);
        _expValueOverMax.Value = $"{_exp.Value}/{_expRequired.Value}";
    }
}
