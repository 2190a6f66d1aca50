namespace Stellan.Beta;

/// <summary>Shows the battle or, before it begins, the party in its place.</summary>
public sealed class UIRoguelikeBattlePopupStage : Component, IPingReceiver
{
    /// <summary>Contain the party and the battle.</summary>
    [Authored(Required = true)] public RectShape previewRect, sceneRect;

    /// <summary>Shows the place behind the party.</summary>
    [Authored] public Image? picture;

    /// <summary>Shows the boss, or else another foe, who waits there. None when left out.</summary>
    [Authored] public Image? foe;

    /// <summary>The word that is shown over a battle when it has been won.</summary>
    [Authored(Required = true)] public RectShape victory;

    /// <summary>Show the place's name and its description.</summary>
    [Authored] public Label? placeName, placeStory;

    /// <summary>Show the party's heroes, one for each place.</summary>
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
