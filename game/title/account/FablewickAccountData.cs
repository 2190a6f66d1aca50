using Services;
using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.Types;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Wendmoor.Fablewick;

/// <summary>
/// The player's public profile. The name is the backend's; titles and portrait are kept in the account's storage. A new
/// name costs something once the free ones are used up, and nothing is paid before the backend has accepted it.
/// </summary>
public sealed partial class FablewickAccountData : AbstractAccountData, IPingSender, IAccountProfileSnapshot, IAccountNicknameSnapshot, IAccountPortraitSnapshot, IAccountAchievementsSnapshot
{
    private const string NicknamePrefixNameKey = "NicknamePrefixName";
    private const string NicknameSuffixNameKey = "NicknameSuffixName";
    private const string NicknameChangeCountKey = "NicknameChangeCount";

    /// <summary>Titles to stand before the name.</summary>
    [Authored] public NicknamePrefixAsset[] nicknamePrefixes = [];

    /// <summary>Titles to stand behind it.</summary>
    [Authored] public NicknameSuffixAsset[] nicknameSuffixes = [];

    /// <summary>Shown while there is no name.</summary>
    [Authored] public string defaultNickname = "GUEST";

    /// <summary>Stands in for a title that isn't in the lists.</summary>
    [Authored(Required = true)] public NicknamePrefixAsset defaultNicknamePrefix;

    /// <summary>Stands in for a title that isn't in the lists.</summary>
    [Authored(Required = true)] public NicknameSuffixAsset defaultNicknameSuffix;

    /// <summary>So many new names are free.</summary>
    [Authored] public int nicknameFreeAmount = 1;

    /// <summary>Pays for every further one.</summary>
    [Authored(Required = true)] public CurrencyDefinition nicknameChangeFee;

    /// <summary>Gems for another name; the first one is free.</summary>
    [Authored] public int nicknameChangeCost;

    /// <summary>Text key: the new name holds.</summary>
    [Authored, TextKey] public string updateSuccessMessageKey = "";

    private static bool _isValid;

    static FablewickAccountData() => World.Resetting += static () => _isValid = false;

    /// <summary>The account has a group, without which nothing begins.</summary>
    public override bool IsValid => _isValid;

    public override IReadOnlyList<NicknamePrefixAsset> NicknamePrefixes => nicknamePrefixes;
    public override IReadOnlyList<NicknameSuffixAsset> NicknameSuffixes => nicknameSuffixes;
    public override string Nickname => Backend is { IsInitialized: true, Account: { IsSignedIn: true, Nickname.Length: > 0 } account } ? account.Nickname : defaultNickname;

    /// <summary>The player has chosen a name.</summary>
    public bool HasNickname => Nickname != defaultNickname && !Nicknames.IsFirst(Nickname);

    public override string NicknamePrefixName => Storage.GetString(NicknamePrefixNameKey, "");
    public override string NicknameSuffixName => Storage.GetString(NicknameSuffixNameKey, "");

    public int NicknameChangeCount
    {
        get => Storage.GetInt(NicknameChangeCountKey, 0);
        set => Storage.SetInt(NicknameChangeCountKey, value);
    }

    public int NicknameFreeAmount => nicknameFreeAmount;
    public bool IsNicknameChangeFree => NicknameChangeCount < nicknameFreeAmount;
    public CurrencyDefinition NicknameChangeFee => nicknameChangeFee;
    public int NicknameChangeCost => nicknameChangeCost;

    string IAccountProfileSnapshot.InDate => Backend.Account.InDate;
    IAccountNicknameSnapshot IAccountProfileSnapshot.Nickname => this;
    IAccountPortraitSnapshot IAccountProfileSnapshot.Portrait => this;
    IAccountAchievementsSnapshot IAccountProfileSnapshot.Achievements => this;
    long IAccountAchievementsSnapshot.TourScore => SettingHub.I.Leaderboard.progressBasedLeaderboard?.ScoreCache ?? 0;
    long IAccountAchievementsSnapshot.ArenaScore => SettingHub.I.Leaderboard.arenaSeasonLeaderboard?.ScoreCache ?? 0;

    private static IBackend Backend => GameServices.Backend;

    /// <summary>Ends when the player's group is known.</summary>
    public override void Validate()
    {
        ProjectManager.I.StartRoutine(WaitForGroup());

        static IEnumerator<Wait?> WaitForGroup()
        {
            _isValid = false;
            var groups = ProjectManager.I.Groups;
            groups.ValidateMyGroup();
            while (!groups.HasMyGroup) yield return null;
            _isValid = true;
        }
    }

    public override string GetNicknamePrefix(string assetName) => TitleOf(Array.Find(nicknamePrefixes, a => a.Id == assetName)?.localizationKey, defaultNicknamePrefix.localizationKey);

    public override string GetNicknameSuffix(string assetName) => TitleOf(Array.Find(nicknameSuffixes, a => a.Id == assetName)?.localizationKey, defaultNicknameSuffix.localizationKey);

    public override void SetNicknamePrefix(string assetName) => Store(NicknamePrefixNameKey, assetName);

    public override void SetNicknameSuffix(string assetName) => Store(NicknameSuffixNameKey, assetName);

    /// <param name="value">The new name.</param>
    /// <param name="isFree">Costs nothing, whatever was changed before.</param>
    public override void SetNickname(string value, bool isFree)
    {
        bool isPaid = !isFree && !IsNicknameChangeFree;
        if (isPaid && !CurrencyTools.IsConsumable(Fee(), nicknameChangeCost))
        {
            App.Instance.SystemMessagePlayer?.Invoke(Localization.Get(nicknameChangeFee.NotEnoughMessageKey));
            return;
        }
        SetNickname(value, () =>
        {
            if (isPaid) Fee().Consume(nicknameChangeCost);
            NicknameChangeCount++;
            // The server has the new name already: what it cost must not wait for the next save.
            BackEndTransactionManager.Instance.FlushAll();
            UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(updateSuccessMessageKey), "");
        }, static reply => SettingHub.Essential.ServerError.OpenAlert(reply, null));
    }

    /// <summary>Changes the name on the backend and nothing else.</summary>
    public void SetNickname(string value, Action? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        PingSystem.Ping(this, new UILoadActivateRequest("", 0));
        Backend.Account.UpdateNickname(value).Send(reply =>
        {
            PingSystem.Ping(this, new UILoadDeactivateRequest(0));
            if (!reply.IsSuccess)
            {
                Log.Error($"[{nameof(FablewickAccountData)}.{nameof(SetNickname)}] error;\n{reply}");
                errorCallback?.Invoke(reply);
                return;
            }
            // Support mails name the account, also when the backend can't be reached.
            var errors = SettingHub.Essential.ServerError;
            (errors.NicknameCache, errors.InDateCache) = (Backend.Account.Nickname, Backend.Account.InDate);
            Log.Info($"[{nameof(FablewickAccountData)}.{nameof(SetNickname)}] Success: {reply.Message}({reply.StatusCode})");
            successCallback?.Invoke();
            PingSystem.Ping(this, new AccountNicknameChanged(Nickname));
            PingSystem.Ping(this, new AccountChangedEvent());
        });
    }

    protected override void OnAppReadyRoutine() { }

    private static string TitleOf(string? key, string fallbackKey) => key != null ? Localization.Get(key) : fallbackKey.Length == 0 ? "" : Localization.Get(fallbackKey);

    private Currency Fee() => CurrencyFactory.Instance.Instances[nicknameChangeFee.Id];

    private void Store(string key, string assetName)
    {
        Storage.SetString(key, assetName);
        PingSystem.Ping(this, new AccountChangedEvent());
    }
}
