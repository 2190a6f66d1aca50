using Corvane.Halcyte.Assets;
using Services;
using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.Types;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Wendmoor.Fablewick;

/// <summary>
/// The player's public profile. The backend stores the name; the account's storage contains the titles and the portrait. Once the free
/// changes are used up, a new name costs something, which is charged only after the backend has accepted the name.
/// </summary>
public sealed partial class FablewickAccountData : AbstractAccountData, IPingSender, IAccountProfileSnapshot, IAccountNicknameSnapshot, IAccountPortraitSnapshot, IAccountAchievementsSnapshot
{
    private const string NicknamePrefixNameKey = "NicknamePrefixName";
    private const string NicknameSuffixNameKey = "NicknameSuffixName";
    private const string NicknameChangeCountKey = "NicknameChangeCount";

    /// <summary>Titles that can stand before the name.</summary>
    [Authored] public NicknamePrefixAsset[] nicknamePrefixes = [];

    /// <summary>Titles that can stand after the name.</summary>
    [Authored] public NicknameSuffixAsset[] nicknameSuffixes = [];

    /// <summary>Name that is shown while there is none.</summary>
    [Authored] public string defaultNickname = "GUEST";

    /// <summary>Replaces a title before the name that isn't in the list.</summary>
    [Authored(Required = true)] public NicknamePrefixAsset defaultNicknamePrefix;

    /// <summary>Replaces a title after the name that isn't in the list.</summary>
    [Authored(Required = true)] public NicknameSuffixAsset defaultNicknameSuffix;

    /// <summary>Number of new names that are free.</summary>
    [Authored] public int nicknameFreeAmount = 1;

    /// <summary>Currency that pays for further names.</summary>
    [Authored(Required = true)] public CurrencyDefinition nicknameChangeFee;

    /// <summary>Price of a further name.</summary>
    [Authored] public int nicknameChangeCost;

    /// <summary>Text key of the message after a change of the name.</summary>
    [Authored, TextKey] public string updateSuccessMessageKey = "";

    private static bool _isValid;

    static FablewickAccountData() => World.Resetting += static () => _isValid = false;

    /// <summary>Whether the account has a group. The game doesn't start without one.</summary>
    public override bool IsValid => _isValid;

    public override IReadOnlyList<NicknamePrefixAsset> NicknamePrefixes => nicknamePrefixes;
    public override IReadOnlyList<NicknameSuffixAsset> NicknameSuffixes => nicknameSuffixes;
    public override string Nickname => Backend is { IsInitialized: true, Account: { IsSignedIn: true, Nickname.Length: > 0 } account } ? account.Nickname : defaultNickname;

    /// <summary>Whether the player has chosen a name.</summary>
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

    /// <summary>Starts to look for the player's group. The account is valid when it has been found.</summary>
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

    /// <param name="value">New name.</param>
    /// <param name="isFree">Whether this change is free, whatever the number of earlier ones.</param>
    public override void SetNickname(string value, bool isFree)
    {
        if (IsPaid() && !CurrencyTools.IsConsumable(Fee(), nicknameChangeCost))
        {
            App.Instance.SystemMessagePlayer?.Invoke(Localization.Get(nicknameChangeFee.NotEnoughMessageKey));
            return;
        }
        SetNickname(value, () =>
        {
            if (IsPaid()) Fee().Consume(nicknameChangeCost);
            NicknameChangeCount++;
            // The server already has the new name, so the payment must be saved at once.
            BackEndTransactionManager.Instance.FlushAll();
            UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(updateSuccessMessageKey), "");
        }, static reply => SettingHub.Essential.ServerError.OpenAlert(reply, null));

        // Asked again for the payment, because another change may have used up the free ones in the meantime.
        bool IsPaid() => !isFree && !IsNicknameChangeFree;
    }

    /// <summary>Changes the name on the backend, without a payment.</summary>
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
            // Support requests contain the account's name, even if the backend can't be reached.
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
