/*
 * Keeps one character's values ready for screens, in one of two modes chosen by the Initialize
 * overload: an owned character held in Instance, or a bare Definition with Instance null. The
 * owned mode makes the skill contexts, refreshes its parts and then follows events by character
 * id, while the definition mode sets three numbers and follows nothing itself. Part flags name the
 * groups of values to refresh, and Prices links the price parts to currency lookups. Skill
 * contexts are made at once and spec contexts on first use. Deinitialize releases both, so a
 * context can be initialised again with another character.
 */
namespace Stellan.DataBind;

/// <summary>A character: either the player's own, whose changes it follows, or any character at a given grade and level.</summary>
public sealed partial class CharacterContext() : UpgradeContext<CharacterContext, Character>(Table, Prices)
{
    /// <summary>
    /// One bit for each group of values, so groups combine with | and are left out with ~. A new
    /// part needs an unused power of two, and belongs in Growth too if a grade changes it.
    /// </summary>
    private static class Part
    {
        public const int Data = 1, Slot = 2, Node = 4, ArenaSlot = 8;
        public const int Level = 16, LevelPrice = 32, Refund = 64, RefundPrice = 128;
        public const int Grade = 256, OwnPrice = 512, CommonPrice = 1024, Skill = 2048, SkillPrice = 4096;
        public const int Limit = 8192, LimitPrice = 16384, Element = 32768, ElementPrice = 65536;

        /// <summary>All parts that depend on the grade.</summary>
        public const int Growth = Grade | OwnPrice | CommonPrice | Skill | SkillPrice | Limit | LimitPrice | Element | ElementPrice;
    }

    /// <summary>
    /// A row ties a price part to the names of its entries and to the lookup of the currency it
    /// takes. Grade has two rows that share CanGradeLevelUp, because one grade up takes two
    /// currencies.
    /// </summary>
    private static readonly Price<Character>[] Prices =
    [
        new(Part.LevelPrice, "EnoughLevelUpCost", "LevelUpCost", CharacterLevelUpTools.GetLevelUpCurrency),
        new(Part.RefundPrice, "EnoughLevelRefundCost", "LevelRefundCost", CharacterLevelUpTools.GetLevelRefundCurrency),
        new(Part.OwnPrice, "EnoughGradeLevelUpContextualCost", "GradeLevelUpContextualCost", CharacterGradeUpTools.GetContextualUpgradeCurrency,
            "CanGradeLevelUp", Telling(CharacterUpgradeType.GradeLevel)),
        new(Part.CommonPrice, "EnoughGradeLevelUpStaticCost", "GradeLevelUpStaticCost", CharacterGradeUpTools.GetStaticUpgradeCurrency, "CanGradeLevelUp", Telling(CharacterUpgradeType.GradeLevel)),
        new(Part.SkillPrice, "CanSkillLevelUp", "", CharacterSkillLevelUpTools.GetSkillLevelUpCurrency),
        new(Part.LimitPrice, "EnoughLimitLevelUpCost", "LimitLevelUpCost", CharacterLimitLevelUpTools.GetLimitLevelUpCurrency, "CanLimitLevelUp", Telling(CharacterUpgradeType.LimitLevel)),
        new(Part.ElementPrice, "EnoughElementLevelUpCost", "ElementLevelUpCost", CharacterElementLevelUpTools.GetElementLevelUpCurrency,
            "CanElementLevelUp", Telling(CharacterUpgradeType.ElementLevel)),
    ];

    /// <summary>
    /// Null until Specs is first read, which is how Deinitialize knows there is nothing to release.
    /// </summary>
    private CharacterSpecContext[]? _specs;
    private CharacterSkillContext[] _skills = [];

    public CharacterDefinition Definition { get; private set; } = null!;

    /// <summary>
    /// Needs one of the Initialize methods to have run, because Definition is null before that.
    /// </summary>
    public override string ID => Instance?.Id ?? Definition.Id;

    public bool CanLevelUp => Get<bool>("CanLevelUp");
    public bool CanGradeLevelUp => Get<bool>("CanGradeLevelUp");
    public bool CanLimitLevelUp => Get<bool>("CanLimitLevelUp");
    public bool CanElementLevelUp => Get<bool>("CanElementLevelUp");

    /// <summary>
    /// Reading the count already builds the spec contexts.
    /// </summary>
    public int SpecCount => Specs.Length;

    public int SkillCount => _skills.Length;

    /// <summary>Created when a screen first shows them, because there are hundreds of characters with several stats each.</summary>
    private CharacterSpecContext[] Specs => _specs ??= [.. CharacterFactory.Instance.specBase.Values.Select((property, i) =>
    {
        var spec = new CharacterSpecContext();
        if (Instance != null) spec.Initialize(Instance, i, property);
        else spec.Initialize(Definition, i, property);
        return spec;
    })];

    public override void Initialize(Character character)
    {
        (Instance, Definition) = (character, character.Definition);
        MakeSkills();
        // Everything but bits 64 and 128, the refund, which WorkOutRefund brings up to date. The
        // skills already exist at this point.
        Refresh(~(Part.Refund | Part.RefundPrice));
        Follow<CharacterSpecChangedEvent>(ID, static e => e.CharacterId, Part.Data);
        Follow<CharacterFavedEvent>(ID, static e => e.CharacterId, Part.Data);
        Follow<CharacterSetSlotEvent>(ID, static e => e.CharacterId, Part.Slot);
        Follow<CharacterUnsetSlotEvent>(ID, static e => e.CharacterId, Part.Slot);
        Follow<CharacterSetNodeEvent>(ID, static e => e.CharacterId, Part.Node);
        Follow<CharacterUnsetNodeEvent>(ID, static e => e.CharacterId, Part.Node);
        Follow<CharacterSetArenaSlotEvent>(ID, static e => e.CharacterId, Part.ArenaSlot);
        Follow<CharacterUnsetArenaSlotEvent>(ID, static e => e.CharacterId, Part.ArenaSlot);
        // The price depends on the level, so both parts are refreshed together.
        Follow<CharacterLevelChangedEvent>(ID, static e => e.CharacterId, Part.Level | Part.LevelPrice);
        Follow<CharacterLevelResetEvent>(ID, static e => e.CharacterId, Part.Refund | Part.RefundPrice);
        // A new grade can move the bounds of skill, limit and element, so the whole Growth group
        // is refreshed and not just Grade.
        Follow<CharacterUpgradeEvent>(ID, static e => e.CharacterId, Part.Growth);
        Follow<CharacterSkillLevelUpEvent>(ID, static e => e.CharacterId, Part.Skill | Part.SkillPrice);
        Follow<CharacterLimitLevelUpEvent>(ID, static e => e.CharacterId, Part.Limit | Part.LimitPrice);
        Follow<CharacterElementLevelUpEvent>(ID, static e => e.CharacterId, Part.Element | Part.ElementPrice);
        Follow<CharacterElementLevelUpTryCountChangedEvent>(ID, static e => e.CharacterId, Part.Element | Part.ElementPrice);
        FollowCurrencies();
    }

    /// <summary>Updates the refund. It is calculated only for the popup that shows it.</summary>
    public void WorkOutRefund() => Refresh(Part.Refund | Part.RefundPrice);

    /// <summary>
    /// The level counts from zero and is shown from one, while the grade is shown as it is: grade 2
    /// and level 9 give GradeLevel 2, GradeLevelPlusOne 3 and Level 10.
    /// </summary>
    public void Initialize(CharacterDefinition definition, int grade, int level)
    {
        (Instance, Definition) = (null, definition);
        MakeSkills();
        Set("GradeLevel", grade);
        Set("GradeLevelPlusOne", grade + 1);
        Set("Level", level + 1);
    }

    public override void Deinitialize()
    {
        // Reads the field and not Specs, which would build the contexts only to release them.
        foreach (var spec in _specs ?? []) spec.Deinitialize();
        foreach (var skill in _skills) skill.Deinitialize();
        (_specs, _skills) = (null, []);
        base.Deinitialize();
    }

    public CharacterSpecContext GetSpecContext(int index) => Specs[index];

    /// <summary>
    /// Gives null when no spec has this id.
    /// </summary>
    public CharacterSpecContext? GetSpecContext(string id) => Array.Find(Specs, s => s.Property.Id == id);

    public CharacterSkillContext GetSkillContext(int index) => _skills[index];

    /// <summary>
    /// Instance decides which overload the skills get, so Instance and Definition must be set
    /// before this runs.
    /// </summary>
    private void MakeSkills()
    {
        // Created before the first one is initialised, which can already report to badges that it can be upgraded.
        _skills = [.. Definition.Skills.Select(static _ => new CharacterSkillContext())];
        for (int i = 0; i < _skills.Length; i++)
        {
            if (Instance != null) _skills[i].Initialize(Instance, i, Definition.Skills[i]);
            else _skills[i].Initialize(Definition, i, Definition.Skills[i]);
        }
    }

    /// <summary>
    /// Returns an action, so the ping is sent when that action runs and not when the Prices table
    /// is built. It carries the kind of upgrade but not the character.
    /// </summary>
    private static Action Telling(CharacterUpgradeType type) => () => PingSystem.Ping(null, new CharacterPropertyChanged(type));
}
