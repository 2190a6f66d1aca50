using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Beta;

public readonly record struct UINicknamePopupRegistry(SceneObject Prefab, string message) : IUICanvasRegistry;

/// <summary>Changes the player's name.</summary>
public sealed class UINicknamePopup : AbstractUIPopupCanvas<UINicknamePopup, UINicknamePopupRegistry>
{
    private const int NicknameLengthMax = 20;

    // Names must not contain these signs, because they separate the parts of a profile when it is sent as text.
    private static readonly string[] Signs = ["<>", "\\", "\t", ";"];

    /// <summary>Whether the player has to choose a name before going on. This costs nothing.</summary>
    [Authored] public bool isForced;

    /// <summary>Whether certain words aren't allowed in names.</summary>
    [Authored] public bool hasFilteredWords;

    /// <summary>Length of the shortest name, in letters.</summary>
    [Authored(Min = 1)] public int nicknameLengthMin = 2;

    /// <summary>Buttons that save the name: one for a free change, one for a change that costs something.</summary>
    [Authored] public SceneObject? freeButton, paidButton;

    /// <summary>
    /// Closes the popup if a name is required. Shown once a name has been sent, so that the player can go on even if the server accepts
    /// none.
    /// </summary>
    [Authored] public SceneObject? exitButton;

    /// <summary>Shows how many changes are still free.</summary>
    [Authored] public Label? freeText;

    /// <summary>Looks of the price while the player can pay it, and while they can't.</summary>
    [Authored] public SceneObject? paidEnabledFrame, paidDisabledFrame;

    /// <summary>Shows the price of the change.</summary>
    [Authored] public Label? costText;

    /// <summary>Shows the icon of the price's currency.</summary>
    [Authored] public Image? currencyIcon;

    /// <summary>Raised with the player's current name.</summary>
    [Authored] public BindableEvent<string> onInitializeNicknameEvent { get; } = new();

    /// <summary>The field for the name. It has the focus from the beginning, and gets it back after a refusal.</summary>
    [Authored(Required = true)] public TextField field;

    /// <summary>Raised with the reason why the popup has opened.</summary>
    [Authored] public BindableEvent<string> onShowMessageEvent { get; } = new();

    /// <summary>Raised if the popup has opened without a reason.</summary>
    [Authored] public BindableEvent onHideMessageEvent { get; } = new();

    /// <summary>Raised when the new name has been saved.</summary>
    [Authored] public BindableEvent onSaveNicknameSuccessEvent { get; } = new();

    /// <summary>Text keys that say why a name isn't allowed, and how many changes are free.</summary>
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

    /// <summary>Returns whether the name is allowed. If not, the message explains the first rule that it breaks.</summary>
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
        Listen<CurrencyAmountChangedEvent>(e => e.CurrencyId == Account.NicknameChangeFee.Id && (_isDirty = true));
        launchAction += () =>
        {
            // A player who hasn't chosen a name yet gets an empty field, instead of the number that the server has given them.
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

    /// <summary>Returns the text without invisible signs, and without signs that reverse the text behind the name.</summary>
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
