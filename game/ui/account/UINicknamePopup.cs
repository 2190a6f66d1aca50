using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Beta;

public readonly record struct UINicknamePopupRegistry(SceneObject Prefab, string message) : IUICanvasRegistry;

/// <summary>Changes the player's name.</summary>
public sealed class UINicknamePopup : AbstractUIPopupCanvas<UINicknamePopup, UINicknamePopupRegistry>
{
    private const int NicknameLengthMax = 20;

    // Profiles travel as text with these between their parts.
    private static readonly string[] Signs = ["<>", "\\", "\t", ";"];

    /// <summary>There is no way out but a new name, which costs nothing.</summary>
    [Authored] public bool isForced;

    /// <summary>Some words are no part of a name.</summary>
    [Authored] public bool hasFilteredWords;

    /// <summary>Letters of the shortest name.</summary>
    [Authored(Min = 1)] public int nicknameLengthMin = 2;

    /// <summary>Saves a name that costs nothing, or one that does.</summary>
    [Authored] public SceneObject? freeButton, paidButton;

    /// <summary>Leaves the forced form. It comes when a name was sent: a server that takes none holds nobody.</summary>
    [Authored] public SceneObject? exitButton;

    /// <summary>Gets how many changes are free.</summary>
    [Authored] public Label? freeText;

    /// <summary>The price's look when it can be paid, and when not.</summary>
    [Authored] public SceneObject? paidEnabledFrame, paidDisabledFrame;

    /// <summary>Gets what the change costs.</summary>
    [Authored] public Label? costText;

    /// <summary>Gets the picture of what is paid.</summary>
    [Authored] public Image? currencyIcon;

    /// <summary>Gets the name that the player has.</summary>
    [Authored] public BindableEvent<string> onInitializeNicknameEvent { get; } = new();

    /// <summary>Takes the name. What is typed appears there from the beginning, and again after a refusal.</summary>
    [Authored(Required = true)] public TextField field;

    /// <summary>Gets why the popup opened.</summary>
    [Authored] public BindableEvent<string> onShowMessageEvent { get; } = new();

    /// <summary>It opened without a reason.</summary>
    [Authored] public BindableEvent onHideMessageEvent { get; } = new();

    /// <summary>The new name holds.</summary>
    [Authored] public BindableEvent onSaveNicknameSuccessEvent { get; } = new();

    /// <summary>Text keys: why a name can't be taken, and how many changes are free.</summary>
    [Authored, TextKey] public string nicknameEmptyMessageKey = "", nicknameNotUpdatedMessageKey = "", nicknameTooShortMessageKey = "", nicknameTooLongMessageKey = "",
        nicknameFreeLeftMessageKey = "", nicknameFilteredMessageKey = "";

    private string _nicknameBuffer = "";
    private bool _isDirty;

    public override bool IsEventDisposable => !isForced;

    private static FablewickAccountData Account => (FablewickAccountData)App.Instance.AccountData;

    private static string Current => GameServices.Backend.Account.Nickname;

    public void OnNicknameInputUpdated(string text) => _nicknameBuffer = VisibleOf(text);

    public void OnNicknameInputEnded(string text) => _nicknameBuffer = VisibleOf(text);

    public void SaveNickname()
    {
        if (!IsActive) return;
        if (!ValidateNickname(out string message))
        {
            UIMessageOverlay.Refuse(message);
            field.Submit();
            field.Caret = field.Text.Length;
            return;
        }
        Account.SetNickname(_nicknameBuffer, isForced);
        if (exitButton != null) exitButton.ActiveSelf = true;
    }

    public void Exit()
    {
        if (!IsActive) return;
        IsActive = false;
        if (isForced) BackEndTransactionManager.Instance.FlushAll();
    }

    public override bool Escape()
    {
        if (!isForced) Exit();
        return true;
    }

    /// <summary>The first rule that fails says why.</summary>
    public bool ValidateNickname(out string message)
    {
        string name = _nicknameBuffer;
        string? key = name.Length == 0 ? nicknameEmptyMessageKey
            : name == Current ? nicknameNotUpdatedMessageKey
            : name.Length < nicknameLengthMin ? nicknameTooShortMessageKey
            : name.Length > NicknameLengthMax ? nicknameTooLongMessageKey
            : null;
        string? sign = key != null ? null : Array.Find(Signs, s => name.Contains(s, StringComparison.Ordinal));
        if (sign != null || (key == null && hasFilteredWords && HasFilteredWord(name))) key = nicknameFilteredMessageKey;
        message = key == null ? "" : sign == null ? Localization.Get(key) : $"{Localization.Get(key)}\n{sign}";
        return key == null;
    }

    protected override void ConstructPopup()
    {
        Listen<AccountNicknameChanged>(OnNicknameChanged);
        Listen<LanguageChanged>(_ => _isDirty = true);
        launchAction += () =>
        {
            // Whoever has no name yet finds an empty field, not the number that the server gave him.
            _nicknameBuffer = Nicknames.IsFirst(Current) ? "" : Current;
            onInitializeNicknameEvent.Invoke(_nicknameBuffer);
            if (string.IsNullOrEmpty(Registry.message)) onHideMessageEvent.Invoke();
            else onShowMessageEvent.Invoke(Registry.message);
            field.Submit();
            _isDirty = true;
            Refresh();
        };
    }

    protected override void OnFrame() => Refresh();

    /// <summary>Without signs that nobody sees or that turn what stands behind the name.</summary>
    private static string VisibleOf(string text) => ForeignText.Clean(text, int.MaxValue).Trim();

    private static bool HasFilteredWord(string name) =>
        SettingHub.I.UI.Filters.Select(static f => f.Trim()).Any(word => word.Length > 0 && name.Contains(word, StringComparison.Ordinal));

    private void Refresh()
    {
        if (isForced || !_isDirty) return;
        _isDirty = false;
        bool isFree = Account.IsNicknameChangeFree;
        freeButton!.ActiveSelf = isFree;
        paidButton!.ActiveSelf = !isFree;
        freeText!.Text = Localization.Get(nicknameFreeLeftMessageKey, Account.NicknameFreeAmount - Account.NicknameChangeCount);
        freeText.Owner.ActiveSelf = isFree;
        currencyIcon!.Sprite = Account.NicknameChangeFee.icon;
        costText!.Text = $"{Account.NicknameChangeCost:N0}";
        bool canPay = CurrencyTools.IsConsumable(CurrencyFactory.Instance.Instances[Account.NicknameChangeFee.Id], Account.NicknameChangeCost);
        paidEnabledFrame!.ActiveSelf = canPay;
        paidDisabledFrame!.ActiveSelf = !canPay;
        costText.Colour = Palette.Find(canPay ? "Ink" : "Faded");
    }

    private bool OnNicknameChanged(AccountNicknameChanged _)
    {
        if (!IsActive) return false;
        _isDirty = true;
        onSaveNicknameSuccessEvent.Invoke();
        return true;
    }
}
