namespace Stellan.Beta;

/// <summary>Shows the party of a trial. A click on a place chooses another hero for it, or moves its hero to another place.</summary>
public sealed class UITrialDetailDisplayPanel : Component, IPingReceiver
{
    /// <summary>Provides the party to everything below it.</summary>
    [Authored(Required = true)] public LoadoutContextHolder contextHolder;

    /// <summary>The places of the party, in their order.</summary>
    [Authored] public UITrialDetailDisplayLoadoutItem[] items = [];

    /// <summary>Offers what can be done with the hero at a place.</summary>
    [Authored(Required = true)] public UITrialDetailDisplayMiniPopup miniPopup;

    /// <summary>Shown while there is a hero who could take a free place.</summary>
    [Authored] public RectShape? isAssignableMark;

    /// <summary>Mark on the fill button, shown while the party has no free place and other heroes would do clearly better.</summary>
    [Authored] public RectShape? better;

    /// <summary>Covers the start button while the level's rules exclude a hero of the party.</summary>
    [Authored] public RectShape? misfitMark;

    private int _index;
    private bool _isDirty;
    private GameStageLevel? _told;

    public Loadout? Loadout { get; private set; }

    private static ProjectManager.GameSlotModule Module => ProjectManager.I.GameSlot;

    private UITrialDetailDisplay Display => Owner.GetAbove<UITrialDetailDisplay>()!;

    private GameStageLevel StageLevel => Display.StageLevel;

    /// <summary>Whether the level's rules exclude a hero of the party.</summary>
    private bool HasMisfit => Array.Exists(Loadout!.GetCharacters(), c => c != null && !Admits(c));

    /// <summary>Selects one of the saved parties. The choice is remembered on this device.</summary>
    public void SelectLoadout(int index)
    {
        if (index == Module.TrialLoadoutIndex) return;
        Module.TrialLoadoutIndex = index;
        SelectLoadout();
    }

    /// <summary>Selects the party that belongs to the level.</summary>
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
            var ids = Loadout!.CharacterIds;
            Loadout.SetCharacterIds(new Dictionary<int, string> { [index] = ids[_index] ?? "", [_index] = ids[index] ?? "" });
            StopShaking();
            return;
        }
        StopShaking();
        CloseCharacterMiniPopup();
        // A place that is turning round shows its new hero at once, so that the callout doesn't name the former one.
        Refresh(true);
        item.Change();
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
        // Heroes whom the level's rules exclude are listed, too, so that the player can see why.
        SettingHub.I.UI.OpenCharacterSelectDisplay(CharacterSelectType.Trial, c => !loadout.HasCharacterInstanceId(c.Id), character => loadout.SetCharacter(index, character), items[index].Character);
    }

    /// <summary>Lets the next click on a place move the callout's hero there.</summary>
    public void PrepareExchange(UITrialDetailDisplayMiniPopup popup)
    {
        _index = popup.Index;
        for (int i = 0; i < items.Length; i++) items[i].Shake(i != _index);
    }

    /// <summary>Returns whether the level's rules allow the character.</summary>
    public bool Admits(Character character) => TrialEntrance.Admits(StageLevel, character);

    /// <summary>Removes everyone from the party.</summary>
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
        var filling = new TrialFill(StageLevel);
        bool hasRecruits = filling.HasRecruits;
        if (isAssignableMark != null) isAssignableMark.Owner.ActiveSelf = hasRecruits;
        if (better != null) better.Owner.ActiveSelf = !hasRecruits && filling.IsBetter(filling.FindChange());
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

    /// <summary>
    /// Tells the player once which party is being changed. Levels that exclude only some heroes use a party that other trials use, too, and
    /// no tab shows which one it is.
    /// </summary>
    private void TellWhoElseGoes()
    {
        if (_told == StageLevel || !StageLevel.HasBlackList() || Module.TryGetUniqueLoadout(StageLevel, out _)) return;
        _told = StageLevel;
        UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Trial.PartyShared", Localization.Get($"Trial.Party{Module.TrialLoadoutIndex + 1}")), "");
    }
}

/// <summary>
/// A place of the party. It shakes while a hero can be moved there. When it has turned its back, its animator calls <see cref="Change"/>.
/// </summary>
public sealed class UITrialDetailDisplayLoadoutItem : Component
{
    /// <summary>Plays the place's movements, controlled by "IsShaking" and "Change Trigger".</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Position at which the callout points.</summary>
    [Authored(Required = true)] public SceneObject pivotTransform;

    /// <summary>Provides the hero at this place to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Covers a hero whom the level's rules exclude.</summary>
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

    /// <summary>Shows the place's new hero. Called while the place has turned its back.</summary>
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

/// <summary>A callout beside a taken place. It offers to replace the hero or to move them to another place.</summary>
public sealed class UITrialDetailDisplayMiniPopup : Component
{
    /// <summary>Opens and closes the callout by its switch "Active Switch", and then raises "Exit".</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Provides the hero to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Shapes of the callout for places on the right and on the left.</summary>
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
