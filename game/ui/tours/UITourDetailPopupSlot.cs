namespace Stellan.Beta;

/// <summary>One place of a lane's party.</summary>
public sealed class UITourDetailPopupSlot : Component, IPingReceiver
{
    /// <summary>Provides the hero in the place to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Shown while the place is locked.</summary>
    [Authored] public SceneObject? lockRect;

    /// <summary>Shown while the place isn't locked.</summary>
    [Authored] public SceneObject? unlockRect;

    /// <summary>Index of the place, from 0.</summary>
    [Authored] public int index;

    /// <summary>Raised when the hero in the place has changed level.</summary>
    [Authored] public BindableEvent onCharacterLevelUpEvent { get; } = new();

    private readonly CharacterLevelUpHold _levelUp;
    private bool _isLocked;

    public UITourDetailPopupSlot() => _levelUp = new CharacterLevelUpHold(this, () => IsActive ? Character : null, LevelUp);

    public bool IsActive => Display.IsActive;

    public GameSlot GameSlot => Display.GameSlot;

    public Character? Character => contextHolder.Character;

    public bool IsLocked
    {
        get => _isLocked;
        set
        {
            _isLocked = value;
            if (lockRect != null) lockRect.ActiveSelf = value;
            if (unlockRect != null) unlockRect.ActiveSelf = !value;
        }
    }

    private UITourDetailDisplay Display => Owner.GetAbove<UITourDetailDisplay>()!;

    /// <summary>Locks the place or unlocks it.</summary>
    public void SetLock() => Display.SlotLocks.Toggle(index);

    public void OpenCharacterSelectPopup()
    {
        if (IsActive) SettingHub.I.UI.OpenCharacterSelectDisplay(CharacterSelectType.Tour, null, OnSelect, Character);
    }

    /// <summary>Called when the level-up button is pressed or released.</summary>
    public void OnLevelUpPress(bool isPress) => _levelUp.Press(isPress);

    public void InvokeRepeat(bool isInvoke) => _levelUp.Repeat(isInvoke);

    public void LevelUp() => _levelUp.LevelUp();

    protected override void OnEnable() => this.Listen<CharacterLevelChangedEvent>(OnLevelChanged);

    private void SetLock(bool isLocked)
    {
        IsLocked = isLocked;
        Display.SlotLocks.SetSlotLocked(index, isLocked);
    }

    private void OnSelect(Character? character)
    {
        if (character is { HasSlot: true })
        {
            ChangePlaces(character);
            return;
        }
        GameSlot.StopIfPlaying();
        GameSlot.SetCharacter(index, character);
        GameSlot.PlayIfReady();
        if (character == null) SetLock(false);
    }

    /// <summary>
    /// Moves a hero here from another lane, or from another place in this one. The hero who stood here takes the place that becomes free,
    /// so that no lane continues with fewer heroes.
    /// </summary>
    private void ChangePlaces(Character hero)
    {
        var (old, former) = (hero.Slot!, RosterContainerExtensions.FindCharacter(GameSlot.CharacterIds[index]));
        int place = old.GetRosterIndexOf(hero);
        GameSlot.StopIfPlaying();
        old.StopIfPlaying();
        old.RemoveCharacter(hero);
        GameSlot.SetCharacter(index, hero);
        old.SetCharacter(place, former);
        GameSlot.PlayIfReady();
        // The hero who comes there isn't locked without the player's request.
        if (old == GameSlot)
        {
            Display.slots[place].SetLock(false);
            return;
        }
        KeptPlaces.Release(old, place);
        old.PlayIfReady();
        string there = Localization.Get(old.GetPlaceNameKey());
        string news = former == null ? Localization.Get("Party.LeftGap", there) : Localization.Get("Party.ChangedPlaces", Localization.Get(former.Definition.NameKey), there);
        UIMessageOverlay.ShowMessage(MessageType.System, news, "");
    }

    private bool OnLevelChanged(CharacterLevelChangedEvent message)
    {
        if (!IsActive || Character?.Id != message.CharacterId) return false;
        onCharacterLevelUpEvent.Invoke();
        return true;
    }
}
