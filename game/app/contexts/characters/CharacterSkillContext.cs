/*
 * Binds one skill of a character in two ways. With an owned character, the table works out the
 * values from the stored skill level, and events and currencies keep them up to date. With only a
 * definition, three values are set by hand and nothing is followed. The index and the skill must
 * be stored before the character is initialised, because the values read them.
 */
namespace Stellan.DataBind;

/// <summary>A character's skill: its effect now and at the next level, and the price of that level.</summary>
public sealed class CharacterSkillContext() : UpgradeContext<CharacterSkillContext, Character>(Table, Prices)
{
    private static class Part
    {
        /// <summary>
        /// Flags that can be combined, so each new part needs the next power of two.
        /// </summary>
        public const int Level = 1, Price = 2;
    }

    /// <summary>
    /// Ties the price part to the names that depend on it. After a change of "CanLevelUp", the ping
    /// tells listeners outside this context that skill upgrades may have become possible or
    /// impossible.
    /// </summary>
    private static readonly Price<Character>[] Prices =
    [
        new(Part.Price, "EnoughLevelUpCost", "LevelUpCost", CharacterSkillLevelUpTools.GetSkillLevelUpCurrency, "CanLevelUp",
            static () => PingSystem.Ping(null, new CharacterPropertyChanged(CharacterUpgradeType.SkillLevel))),
    ];

    private static readonly ContextTable<CharacterSkillContext> Table = new()
    {
        Constants =
        {
            { "Icon", static c => c.Skill.Icon },
            { "NameKey", static c => c.Skill.NameKey },
            { "LevelUpNameKey", static c => c.Skill.FormatLevelUpName() },
            { CharacterKind.Named("Element"), static c => c.Definition.element },
        },
        Values =
        {
            { "Level", Part.Level, static c => c.StoredLevel + 1 },
            { "DescriptionKey", Part.Level, static c => c.Skill.FormatDescription(c.StoredLevel) },
            { "LevelNext", Part.Level, static c => c.NextLevel + 1 },
            { "NextDescriptionKey", Part.Level, static c => c.Skill.FormatDescription(c.NextLevel) },
            { "IsLevelMost", Part.Level, static c => c.IsLevelMost },
            { "IsLevelMax", Part.Level, static c => CharacterSkillLevelUpTools.IsSkillLevelMax(c.Owned, c.Index) },
            { "LevelUpCost", Part.Level, static c => CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillIndex(c.Owned, c.Index) },
            { "DescriptionLevelUpKey", Part.Level, static c => c.Skill.FormatLevelUpDescription(c.StoredLevel) },
            { "NextDescriptionLevelUpKey", Part.Level, static c => c.Skill.FormatLevelUpDescription(c.NextLevel) },
            { "EnoughLevelUpCost", Part.Price, static c => CharacterSkillLevelUpTools.CheckSkillLevelUpCostBySkillIndex(c.Owned, c.Index) },
            { "CanLevelUp", Part.Price, static c => CharacterSkillLevelUpTools.CanSkillLevelUpBySkillIndex(c.Owned, c.Index) },
        },
        Actions =
        {
            { "OpenSkillPopup", static c => c.OpenSkillPopup() },
            { "OpenSkillUpgrade", static c => SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, c.Instance) },
            { "LevelUp", static c => Try((Character character, out string key) => CharacterSkillLevelUpTools.TrySkillLevelUp(character, c.Index, out key), c.Owned) },
        },
    };

    public CharacterDefinition Definition { get; private set; } = null!;

    /// <summary>
    /// Position in the character's SkillLevels; -1 while no skill is set.
    /// </summary>
    public int Index { get; private set; } = -1;

    public Skill Skill { get; private set; } = null!;

    public bool CanLevelUp => Get<bool>("CanLevelUp");

    /// <summary>
    /// Counts from 0, as the Format methods of the skill expect. A stored 4 is shown as level 5.
    /// </summary>
    private int StoredLevel => Owned.SkillLevels[Index];

    private bool IsLevelMost => CharacterSkillLevelUpTools.IsSkillLevelMost(Owned, Index);

    /// <summary>The next level; the current one if the character's grade doesn't allow more.</summary>
    private int NextLevel => StoredLevel + (IsLevelMost ? 0 : 1);

    public void Initialize(Character character, int index, Skill skill)
    {
        (Definition, Index, Skill) = (character.Definition, index, skill);
        // Must come last: the refresh in it reads SkillLevels at Index, which would still be -1.
        Initialize(character);
    }

    /// <summary>Shows the skill of a character whom the player doesn't have, at its first level.</summary>
    public void Initialize(CharacterDefinition definition, int index, Skill skill)
    {
        (Definition, Index, Skill) = (definition, index, skill);
        // Set directly, since there is no character to read from. Shown level 1 is stored level 0,
        // so the descriptions below use 0 for now and 1 for the next level.
        Set("Level", 1);
        Set("DescriptionKey", skill.FormatDescription(0));
        Set("NextDescriptionKey", skill.FormatDescription(1));
    }

    /// <summary>
    /// Expects Index and Skill to be set already, so callers use the overload with three arguments.
    /// </summary>
    public override void Initialize(Character character)
    {
        // Set before the refresh, whose delegates read the owned character.
        Instance = character;
        Refresh();
        // Both events are matched by the character's id, not by the skill, so an upgrade of one
        // skill also reaches the contexts of the character's other skills.
        Follow<CharacterUpgradeEvent>(ID, static e => e.CharacterId);
        Follow<CharacterSkillLevelUpEvent>(ID, static e => e.CharacterId);
        FollowCurrencies();
    }

    public override void Deinitialize()
    {
        // The base class is shut down first, while the index and the skill are still valid.
        base.Deinitialize();
        (Index, Skill) = (-1, null!);
    }

    private void OpenSkillPopup()
    {
        if (Instance != null) SettingHub.I.UI.OpenCharacterSkillPopup(Instance);
        else SettingHub.I.UI.OpenCharacterSkillPopup(Definition);
    }
}
