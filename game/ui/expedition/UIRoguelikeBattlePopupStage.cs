namespace Stellan.Beta;

/// <summary>The battle's picture; before it begins, the party in its place.</summary>
public sealed class UIRoguelikeBattlePopupStage : Component, IPingReceiver
{
    /// <summary>The party, and the battle.</summary>
    [Authored(Required = true)] public RectShape previewRect, sceneRect;

    /// <summary>The place that lies behind the party.</summary>
    [Authored] public Image? picture;

    /// <summary>Shows the boss who waits there; nobody when left out.</summary>
    [Authored] public Image? foe;

    /// <summary>The word over a battle that is won.</summary>
    [Authored(Required = true)] public RectShape victory;

    /// <summary>What the place is called, and what is said about it.</summary>
    [Authored] public Label? placeName, placeStory;

    /// <summary>One for each place of the party.</summary>
    [Authored] public CharacterContextHolder[] characterContextHolders = [];

    private bool isDirty;

    protected override void OnEnable()
    {
        this.Listen<RoguelikePartyUpdatedEvent>(_ => isDirty = true);
        this.Listen<RoguelikeBattleStartedEvent>(_ => ShowScene(true));
        this.Listen<RoguelikeBattleDefeatEvent>(_ => ShowScene(false));
        this.Listen<RoguelikeBattleVictoryEvent>(_ => victory.Owner.ActiveSelf = true);
    }

    protected override void OnStart()
    {
        var data = Owner.GetAbove<UIRoguelikeBattlePopup>()!.Data;
        if (picture != null) picture.Sprite = data.GetVariation()?.picture;
        if (foe != null && (data.FindBoss() ?? data.FindFoe()) is { } figure) StagePicture.Stand(foe, figure, ((RectShape)foe.Transform).Size);
        if (placeName != null) placeName.SetKey($"{data.vi}.Name");
        if (placeStory != null) placeStory.SetKey($"{data.vi}.Desc");
        ShowScene(false);
        isDirty = true;
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (!isDirty) return;
        isDirty = false;
        var party = ProjectManager.I.Roguelike.Party;
        for (int i = 0; i < characterContextHolders.Length; i++)
        {
            if (i < party?.Count && party[i].Find() is { } character) characterContextHolders[i].SetContext(character);
            else characterContextHolders[i].RemoveContext();
        }
    }

    private bool ShowScene(bool value)
    {
        sceneRect.Owner.ActiveSelf = value;
        previewRect.Owner.ActiveSelf = !value;
        victory.Owner.ActiveSelf = false;
        return true;
    }
}
