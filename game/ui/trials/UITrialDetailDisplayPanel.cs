namespace Stellan.Beta;

/// <summary>The party of a trial: a tap on a place chooses who stands there, or moves them to another.</summary>
public sealed class UITrialDetailDisplayPanel : Component, IPingReceiver
{
    /// <summary>Shows the party to everything below it.</summary>
    [Authored(Required = true)] public LoadoutContextHolder contextHolder;

    /// <summary>One a place, in their order.</summary>
    [Authored] public UITrialDetailDisplayLoadoutItem[] items = [];

    /// <summary>What to do with whoever stands at a place.</summary>
    [Authored(Required = true)] public UITrialDetailDisplayMiniPopup miniPopup;

    /// <summary>Shown while somebody could take a free place.</summary>
    [Authored] public RectShape? isAssignableMark;

    /// <summary>Lies over the start while the level's rules keep somebody of the party out.</summary>
    [Authored] public RectShape? misfitMark;

    private Character? _character;
    private int _index;
    private bool _isDirty;
    private GameStageLevel? _told;

    public Loadout? Loadout { get; private set; }

    private static ProjectManager.GameSlotModule Module => ProjectManager.I.GameSlot;

    private UITrialDetailDisplay Display => Owner.GetAbove<UITrialDetailDisplay>()!;

    private GameStageLevel StageLevel => Display.StageLevel;

    /// <summary>The level's rules keep somebody of the party out.</summary>
    private bool HasMisfit => Array.Exists(Loadout!.GetCharacters(), c => c != null && !Admits(c));

    /// <summary>One of the saved parties; remembered on this device.</summary>
    public void SelectLoadout(int index)
    {
        if (index == Module.TrialLoadoutIndex) return;
        Module.TrialLoadoutIndex = index;
        SelectLoadout();
    }

    /// <summary>The party that fits the level.</summary>
    public void SelectLoadout()
    {
        Loadout = Module.GetLoadout(StageLevel);
        contextHolder.SetContext(Loadout.Definition);
        StopShaking();
        _isDirty = true;
        Refresh(false);
        CloseCharacterMiniPopup();
    }

    public void SelectItem(UITrialDetailDisplayLoadoutItem item)
    {
        int index = Array.IndexOf(items, item);
        if (index < 0 || !Display.IsActive) return;
        if (item.IsShaking)
        {
            Loadout!.SetCharacterIds(new Dictionary<int, string> { [index] = _character!.Id, [_index] = Loadout.CharacterIds[index] ?? "" });
            StopShaking();
            return;
        }
        StopShaking();
        CloseCharacterMiniPopup();
        if (item.Character == null) OpenCharacterSelectPopup(index);
        else OpenCharacterMiniPopup(index, item);
    }

    public void OpenCharacterMiniPopup(int index, UITrialDetailDisplayLoadoutItem item) => miniPopup.Open(index, item);

    public void CloseCharacterMiniPopup() => miniPopup.Close();

    public void OpenCharacterSelectPopup(int index)
    {
        if (!HasDeployable())
        {
            UIMessageOverlay.ShowRefusal(CharacterFactory.Instance.deployableCharacterNotFoundMessageKey);
            return;
        }
        var loadout = Loadout!;
        // Those whom the level's rules keep out are shown, too: they say why.
        SettingHub.I.UI.OpenCharacterSelectDisplay(CharacterSelectType.Trial, c => !loadout.HasCharacterInstanceId(c.Id), character => loadout.SetCharacter(index, character), items[index].Character);
    }

    /// <summary>Whoever the callout was opened for goes where the player taps next.</summary>
    public void PrepareExchange(UITrialDetailDisplayMiniPopup popup)
    {
        (_character, _index) = (popup.Character, popup.Index);
        foreach (var item in items) item.Shake(item.Character != _character);
    }

    /// <summary>The level's rules let the character in.</summary>
    public bool Admits(Character character) => TrialEntrance.Admits(StageLevel, character);

    /// <summary>Sends everyone home.</summary>
    public void Clear()
    {
        StopShaking();
        CloseCharacterMiniPopup();
        Loadout!.ClearAllCharacters();
    }

    protected override void OnEnable()
    {
        this.Listen<LoadoutSetCharacterEvent>(OnSetCharacter);
        this.Listen<CharacterCreatedEvent>(_ => _isDirty = true);
    }

    protected override void OnFrame() => Refresh(true);

    protected override void OnDisable() => miniPopup.Owner.ActiveSelf = false;

    private void Refresh(bool withEffect)
    {
        if (!_isDirty) return;
        _isDirty = false;
        var party = Loadout!.GetCharacters();
        for (int i = 0; i < items.Length; i++) items[i].SetCharacter(i < party.Length ? party[i] : null, withEffect);
        if (misfitMark != null) misfitMark.Owner.ActiveSelf = HasMisfit;
        if (isAssignableMark != null) isAssignableMark.Owner.ActiveSelf = new TrialFill(StageLevel).HasRecruits;
    }

    private void StopShaking()
    {
        foreach (var item in items) item.Shake(false);
    }

    private bool HasDeployable() => CharacterFactory.Instance.Instances.Values.Any(IsDeployable);

    private bool IsDeployable(Character character) => Admits(character) && !Loadout!.HasCharacterInstanceId(character.Id);

    private bool OnSetCharacter(LoadoutSetCharacterEvent message)
    {
        if (message.LoadoutId != Loadout?.Id) return false;
        TellWhoElseGoes();
        return _isDirty = true;
    }

    /// <summary>Once: where only some are kept out, one of the parties goes that other trials use, too, and no tab shows which.</summary>
    private void TellWhoElseGoes()
    {
        if (_told == StageLevel || !StageLevel.HasBlackList() || Module.TryGetUniqueLoadout(StageLevel, out _)) return;
        _told = StageLevel;
        UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Trial.PartyShared", Localization.Get($"Trial.Party{Module.TrialLoadoutIndex + 1}")), "");
    }
}

/// <summary>A place of the party. Its animator shakes while the place can be taken, and calls <see cref="Change"/> when it has turned.</summary>
public sealed class UITrialDetailDisplayLoadoutItem : Component
{
    /// <summary>Follows "IsShaking" and "Change Trigger".</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Where the callout points.</summary>
    [Authored(Required = true)] public SceneObject pivotTransform;

    /// <summary>Shows who stands there to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Lies over whoever the level's rules keep out.</summary>
    [Authored] public RectShape? barred;

    private Character? _shown;

    public Character? Character => contextHolder.Character;

    public bool IsShaking { get; private set; }

    public Vector3 position => pivotTransform.Transform.WorldPosition;

    private UITrialDetailDisplayPanel Panel => Owner.GetAbove<UITrialDetailDisplayPanel>()!;

    public void SetCharacter(Character? character, bool withEffect)
    {
        if (withEffect && character == _shown) return;
        _shown = character;
        if (withEffect) animator.SetTrigger("Change Trigger");
        else Change();
    }

    /// <summary>The place has turned its back.</summary>
    public void Change()
    {
        if (_shown == null) contextHolder.RemoveContext();
        else contextHolder.SetContext(_shown);
        if (barred != null) barred.Owner.ActiveSelf = _shown != null && !Panel.Admits(_shown);
    }

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Change") Change();
    }

    public void Shake(bool value)
    {
        IsShaking = value;
        animator.SetBool("IsShaking", value);
    }

    public void OnClick() => Panel.SelectItem(this);
}

/// <summary>Stands beside a taken place: another character, or another place for this one?</summary>
public sealed class UITrialDetailDisplayMiniPopup : Component
{
    /// <summary>Opens and closes with "Active Switch", and then raises "Exit".</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Shows whom it is about to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Its two shapes: for places on the right and on the left.</summary>
    [Authored(Required = true)] public RectShape rightSide, leftSide;

    public int Index { get; private set; }

    public Character? Character { get; private set; }

    public bool IsActive
    {
        get => animator.GetBool("Active Switch");
        private set => animator.SetBool("Active Switch", value);
    }

    private UITrialDetailDisplayPanel Panel => Owner.GetAbove<UITrialDetailDisplayPanel>()!;

    public void Open(int index, UITrialDetailDisplayLoadoutItem item)
    {
        (Index, Character) = (index, item.Character);
        contextHolder.SetContext(Character);
        bool isRight = item.position.X > ((RectShape)Transform).WorldRect.Centre.X;
        var (used, other) = isRight ? (rightSide, leftSide) : (leftSide, rightSide);
        (used.Owner.ActiveSelf, other.Owner.ActiveSelf) = (true, false);
        used.WorldPosition = item.position;
        Owner.ActiveSelf = true;
        IsActive = true;
    }

    public void Close()
    {
        IsActive = false;
        contextHolder.RemoveContext();
        Character = null;
    }

    public void ChangeCharacter()
    {
        if (!IsActive) return;
        Panel.OpenCharacterSelectPopup(Index);
        Close();
    }

    public void ChangePosition()
    {
        if (!IsActive) return;
        Panel.PrepareExchange(this);
        Close();
    }

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Exit") Exit();
    }

    public void Exit() => Owner.ActiveSelf = false;

    protected override void OnCreate() => Owner.GetAbove<AbstractUICanvas>()?.EscapeFirst(() => IsActive, Close);
}
