namespace Stellan.Beta;

/// <summary>
/// Shows the doors of the current floor. They are drawn again when new rooms are offered, and after a defeat, because fewer heroes can go
/// through them.
/// </summary>
public sealed class UIRoguelikeStationPopupDeck : UIRoguelikeStationPart
{
    /// <summary>Contains a card for each room.</summary>
    [Authored(Required = true)] public RectShape container;

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<LanguageChanged>(_ => SetDirty());
        this.Listen<RoguelikeBattleDefeatEvent>(_ => SetDirty());
    }

    /// <summary>Draws the doors. After the last defeat, there are none.</summary>
    protected override void Refresh() => ProjectManager.I.Roguelike.NextRooms?.Render(container.Owner);
}

/// <summary>A door, which describes the room behind it and leads there. Rooms for resting are paid with an advert.</summary>
public sealed class UIRoguelikeStationPopupDeckItem : Component, IRoom
{
    private const string AdvertHost = "roguelike";

    /// <summary>The kind of room for which the card is made.</summary>
    [Authored] public RoguelikeRoomType type;

    /// <summary>Show the room's name and what it does.</summary>
    [Authored] public Label? titleText, descriptionText;

    /// <summary>Shows the room's most important number: how many heroes it helps, or which part of the finds is kept.</summary>
    [Authored] public Label? valueText;

    /// <summary>Shows the place of a battle.</summary>
    [Authored] public Image? picture;

    /// <summary>Shows who waits there: the boss, or another foe if there is none.</summary>
    [Authored] public Image? figure;

    /// <summary>Shown if the battle has a boss.</summary>
    [Authored] public RectShape? boss;

    /// <summary>Shows the element of a battle's foes.</summary>
    [Authored] public RoguelikeFoesElement? element;

    /// <summary>Shows a battle's recommended score.</summary>
    [Authored] public Label? advisedText;

    /// <summary>Show a battle's rules.</summary>
    [Authored] public ModifierContextHolder[] modifierContextHolders = [];

    /// <summary>Show a battle's rewards.</summary>
    [Authored] public CurrencyContextHolder[] rewardContextHolders = [];

    private RoguelikeRoomSaveData data = null!;

    public void SetRoom(RoguelikeRoomSaveData data)
    {
        this.data = data;
        if (titleText != null) titleText.Text = data.Title;
        if (descriptionText != null) descriptionText.Text = data.Description;
        if (valueText != null)
        {
            valueText.Text = SettingHub.I.roguelike.GetRoom(data.t) is RoguelikeSettings.EndSessionSettings end
                ? $"{end.Percent}%"
                : $"{(data.t == RoguelikeRoomType.Restoration ? data.hc : data.rc)}";
        }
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
