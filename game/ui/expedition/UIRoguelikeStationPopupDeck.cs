namespace Stellan.Beta;

/// <summary>The doors of this floor. Each offer brings new ones, and a defeat leaves fewer to go through them.</summary>
public sealed class UIRoguelikeStationPopupDeck : UIRoguelikeStationPart
{
    /// <summary>Gets a card for each room.</summary>
    [Authored(Required = true)] public RectShape container;

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<LanguageChanged>(_ => SetDirty());
        this.Listen<RoguelikeBattleDefeatEvent>(_ => SetDirty());
    }

    /// <summary>The last defeat leaves no doors.</summary>
    protected override void Refresh() => ProjectManager.I.Roguelike.NextRooms?.Render(container.Owner);
}

/// <summary>A door: what lies behind it, and the way in. Rests are paid with an advert.</summary>
public sealed class UIRoguelikeStationPopupDeckItem : Component, IRoom
{
    private const string AdvertHost = "roguelike";

    /// <summary>The kind of room that it is made for.</summary>
    [Authored] public RoguelikeRoomType type;

    /// <summary>What the room is called, and what it does.</summary>
    [Authored] public Label? titleText, descriptionText;

    /// <summary>The number that counts most: how many heroes, or how much of the finds.</summary>
    [Authored] public Label? valueText;

    /// <summary>A battle's place.</summary>
    [Authored] public Image? picture;

    /// <summary>Who waits there: the boss, if there is one.</summary>
    [Authored] public Image? figure;

    /// <summary>Marks a battle with a boss.</summary>
    [Authored] public RectShape? boss;

    /// <summary>The element of a battle's foes.</summary>
    [Authored] public RoguelikeFoesElement? element;

    /// <summary>The score that a battle advises.</summary>
    [Authored] public Label? advisedText;

    /// <summary>A battle's rules.</summary>
    [Authored] public ModifierContextHolder[] modifierContextHolders = [];

    /// <summary>What a battle brings.</summary>
    [Authored] public CurrencyContextHolder[] rewardContextHolders = [];

    private RoguelikeRoomSaveData data = null!;

    public void SetRoom(RoguelikeRoomSaveData data)
    {
        this.data = data;
        if (titleText != null) titleText.Text = data.Title;
        if (descriptionText != null) descriptionText.Text = data.Description;
        if (valueText != null)
            valueText.Text = SettingHub.I.roguelike.GetRoom(data.t) is RoguelikeSettings.EndSessionSettings end ? $"{end.Percent}%" : $"{(data.t == RoguelikeRoomType.Restoration ? data.hc : data.rc)}";
        if (type != RoguelikeRoomType.Battle) return;
        var variation = data.GetVariation();
        if (titleText != null && variation != null) titleText.Text = Localization.Get($"{variation.Id}.Name");
        if (picture != null) picture.Sprite = variation?.picture;
        var bossFigure = data.FindBoss();
        if (figure != null && (bossFigure ?? data.FindFoe()) is { } sprite) StagePicture.Stand(figure, sprite, ((RectShape)figure.Transform).Size);
        if (boss != null) boss.Owner.ActiveSelf = bossFigure != null;
        if (element != null) element.Show(data);
        if (advisedText != null) ShowAdvice(advisedText);
        modifierContextHolders.ShowRules(variation?.GetModifiers(data.md) ?? []);
        rewardContextHolders.ShowFinds(data.rw);
    }

    public void OnClick()
    {
        if (!ProjectManager.I.Roguelike.CanEnter(data)) return;
        switch (type)
        {
            case RoguelikeRoomType.Restoration or RoguelikeRoomType.Resurrection:
                ProjectManager.I.Advertisement.PlayFor(AdvertHost, $"room_{type}", () =>
                {
                    if (!ProjectManager.I.Roguelike.CanEnter(data)) return false;
                    data.Select();
                    return true;
                });
                break;
            case RoguelikeRoomType.Escape:
                SettingHub.I.UI.OpenConfirmPopup(data.Title, data.Description, data.Select, null, false, "Answer.GoHome", "Answer.Stay");
                break;
            default:
                data.Select();
                break;
        }
    }

    private void ShowAdvice(Label label)
    {
        int advised = data.GetStageLevel().RecommendedBattleScore;
        label.Text = $"{advised:N0}";
        label.Colour = ScoreOutlook.ColourOf(new ExpeditionFill(data).BestScore, advised, label.Colour);
    }
}
