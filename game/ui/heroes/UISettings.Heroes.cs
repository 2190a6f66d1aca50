namespace Stellan.Beta;

// Screens of characters and of the parties they fight in.
public sealed partial class UISettings
{
    /// <summary>The page with a lane's party.</summary>
    [Authored] public Lazy<UITourDetailDisplay?>? tourDetailPopup;

    /// <summary>Lets the player choose a character for a place.</summary>
    [Authored] public Lazy<UICharacterSelectDisplay?>? characterSelectDisplay;

    /// <summary>Asks before a party is filled.</summary>
    [Authored] public Lazy<UIAutoFillConfirmPopup?>? autoFillConfirmPopup;

    /// <summary>Asks before heroes of two lanes change places.</summary>
    [Authored] public Lazy<UIConfirmPopup?>? exchangeQuestion;

    /// <summary>Asks before all characters or items are raised.</summary>
    [Authored] public Lazy<UIRaiseQuestion?>? raiseQuestion;

    /// <summary>Lists all formations, and marks those that a party makes.</summary>
    [Authored] public Lazy<UIFormationPopup?>? formationHelpPopup;

    /// <summary>Shows one of the player's characters.</summary>
    [Authored] public Lazy<UICharacterDetailPopup?>? characterDetailPopup;

    /// <summary>Shows a character that the player doesn't have.</summary>
    [Authored] public Lazy<UICharacterSimpleDetailPopup?>? characterSimpleDetailPopup;

    /// <summary>Describes the skills of a hero at each level.</summary>
    [Authored] public Lazy<UICharacterSkillPopup?>? characterSkillPopup;

    /// <summary>Contains all ways to upgrade characters.</summary>
    [Authored] public Lazy<UICharacterUpgradeDisplay?>? characterUpgradeDisplay;

    /// <summary>Raises a character's element level.</summary>
    [Authored] public Lazy<UICharacterElementPopup?>? characterElementPopup;

    /// <summary>Raises a character's level limit.</summary>
    [Authored] public Lazy<UICharacterLimitPopup?>? characterLimitPopup;

    /// <summary>Takes back a character's levels.</summary>
    [Authored] public Lazy<UICharacterRefundPopup?>? characterRefundPopup;

    /// <summary>Celebrates characters whose grade has risen.</summary>
    [Authored] public Lazy<UIUpgradeOverlay?>? upgradeOverlay;

    public void OpenTourDetailPopup(GameSlot gameSlot, UITourDetailDisplay.Layout layout) =>
        UITourDetailDisplay.Open(new UITourDetailRegistry(Template(tourDetailPopup), gameSlot, layout));

    public void OpenCharacterSelectDisplay(CharacterSelectType type, Predicate<Character>? filter, Action<Character?> callback, Character? occupant,
        bool isEmptiable = true, string ruleKey = "", Func<Character, string>? promise = null) =>
        UICharacterSelectDisplay.Open(new UICharacterSelectRegistry(Template(characterSelectDisplay), type, filter, callback, occupant, isEmptiable, ruleKey, promise));

    public void OpenAutoFillConfirmPopup(IAutoFill canvas) => UIAutoFillConfirmPopup.Open(new UIAutoFillConfirmRegistry(Template(autoFillConfirmPopup), canvas));

    /// <summary>Opens a question that shows which heroes go where, and below them what that is worth.</summary>
    public void OpenExchangeQuestion(ExchangeQuestion exchange)
    {
        var question = UIConfirmPopup.Open(
            new UIConfirmPopupRegistry(Template(exchangeQuestion), Localization.Get(exchange.TitleKey), string.Join('\n', exchange.Lines), exchange.Do, exchange.Refuse, false)
        {
            ConfirmKey = exchange.AnswerKey,
            CancelKey = exchange.RefusalKey,
            ExitCallback = exchange.Refuse == null ? null : static () => { },
        });
        question.Owner.Find("Window/Why")!.Get<Label>()!.SetKey(exchange.WhyKey);
        foreach (var (row, (name, heroes)) in (ReadOnlySpan<(string, HeroesMoving)>)[("Coming", exchange.Coming), ("Leaving", exchange.Leaving)])
        {
            var place = question.Owner.Find($"Window/Change/{row}")!;
            place.Get<UIHeroRow>()!.Show(heroes);
            place.Find("Word")!.GetBelow<Label>()!.Text = name;
        }
    }

    /// <summary>Opens the question before all characters or items are raised. It begins with what the lanes gain.</summary>
    /// <param name="titleKey">Text key of the title.</param>
    /// <param name="messageKey">Text key of the text that says who or what rises.</param>
    /// <param name="gainsKey">Text key of the text that says what the lanes gain.</param>
    /// <param name="plan">All steps that would be carried out.</param>
    /// <param name="raise">Carries out the plan.</param>
    public void OpenRaiseQuestion(string titleKey, string messageKey, string gainsKey, RisePlan plan, Action<RisePlan> raise)
    {
        var forecast = new RiseForecast(plan);
        var question = UIConfirmPopup.Open(new UIConfirmPopupRegistry(Template(raiseQuestion), Localization.Get(titleKey), Localization.Get(messageKey, forecast.Heroes, forecast.Items),
            () => raise(plan), null, false) { ConfirmKey = "Upgrade.All" });
        question.Owner.Get<UIRaiseQuestion>()!.Show(gainsKey, forecast, plan.Bill);
    }

    public void OpenFormationHelpPopup(FormationCategory category, IReadOnlyList<string?> characterIds) =>
        UIFormationPopup.Open(new UIFormationRegistry(Template(formationHelpPopup), category, characterIds));

    public void OpenCharacterDetailPopup(Character character, ICharacterListable? root) =>
        UICharacterDetailPopup.Open(new UICharacterDetailRegistry(Template(characterDetailPopup), character, root));

    public void OpenCharacterSimpleDetail(CharacterDefinition definition) =>
        UICharacterSimpleDetailPopup.Open(new UICharacterSimpleDetailRegistry(Template(characterSimpleDetailPopup), definition));

    public void OpenCharacterSkillPopup(CharacterDefinition characterDefinition) =>
        UICharacterSkillPopup.Open(new UICharacterSkillRegistry(Template(characterSkillPopup), characterDefinition));

    public void OpenCharacterSkillPopup(Character character) => UICharacterSkillPopup.Open(new UICharacterSkillRegistry(Template(characterSkillPopup), character));

    public void OpenCharacterUpgradeDisplay(CharacterUpgradeType upgradeType, Character? character = null) =>
        UICharacterUpgradeDisplay.Open(new UICharacterUpgradeRegistry(Template(characterUpgradeDisplay), upgradeType, character));

    public void OpenCharacterElementPopup(Character character) => UICharacterElementPopup.Open(new UICharacterElementRegistry(Template(characterElementPopup), character));

    public void OpenCharacterLimitPopup(Character character) => UICharacterLimitPopup.Open(new UICharacterLimitRegistry(Template(characterLimitPopup), character));

    public void OpenCharacterRefundPopup(Character character) => UICharacterRefundPopup.Open(new UICharacterRefundRegistry(Template(characterRefundPopup), character));

    public void OpenUpgradeOverlay(AbstractWrapper wrapper, Action? onFinish) => OpenUpgradeOverlay([wrapper], onFinish);

    public void OpenUpgradeOverlay(List<AbstractWrapper> wrappers, Action? onFinish) =>
        UIUpgradeOverlay.Open(new UIUpgradeRegistry(Template(upgradeOverlay), wrappers, onFinish));

    private static SceneObject Template<T>(Lazy<T?>? template) where T : Component =>
        template?.Value?.Owner ?? throw new InvalidOperationException($"UISettings has no template for {typeof(T).Name}");
}
