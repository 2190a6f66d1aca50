/*
 * Raises one skill of the chosen character through Invoke, or plans raises for many characters
 * through Reckon. Planning counts levels up on a copy and hands the real raises to the plan as
 * actions. While enabled, the panel also turns level-up events for the chosen character into its
 * two bindable events.
 */
namespace Stellan.Beta;

/// <summary>Raises skills.</summary>
public sealed class UICharacterUpgradeDisplaySkillPanel : UICharacterUpgradeDisplayAbstractPanel, IPingReceiver
{
    /// <summary>Raised when the first skill of the chosen character has risen.</summary>
    [Authored] public BindableEvent onSkill00LevelUpEvent { get; } = new();

    /// <summary>Raised when the second skill of the chosen character has risen.</summary>
    [Authored] public BindableEvent onSkill01LevelUpEvent { get; } = new();

    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.SkillLevel;

    public void Invoke(int index) => Try((Character c, out string key) => CharacterSkillLevelUpTools.TrySkillLevelUp(c, index, out key));

    public override bool IsDue(Character thing) => CharacterSkillLevelUpTools.CanSkillLevelUp(thing);

    public override RisePlan Reckon(List<Character> characters) => Reckon(characters, static (plan, character, copy) =>
    {
        CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(character, out var books);
        bool hasRisen = true;
        // Ends after a round in which no skill could rise. Levels 1 and 3 become 2 and 4, then 3
        // and 4 if only the first can still rise.
        while (hasRisen)
        {
            hasRisen = false;
            // Each skill gets one level per round, so that the skills rise evenly.
            for (int i = 0; i < copy.SkillLevels.Count; i++)
            {
                // The stored action needs its own index, because all closures would share i and
                // later see its final value.
                int skill = i, level = copy.SkillLevels[i];
                // The level comes from the copy, since the character keeps its old levels during
                // planning. A refused skill doesn't stop the others.
                if (!CharacterSkillLevelUpTools.CanSkillLevelUpBySkillLevel(character, level)
                    || !plan.TryAdd(character, () => CharacterSkillLevelUpTools.TrySkillLevelUp(character, skill, out _),
                        (books, CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillLevel(character, level)))) continue;
                copy.SkillLevels[i]++;
                hasRisen = true;
            }
        }
    });

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<CharacterSkillLevelUpEvent>(OnLevelUp);
    }

    private bool OnLevelUp(CharacterSkillLevelUpEvent message)
    {
        if (Character?.Id != message.CharacterId) return false;
        // Skills after the second raise neither event, but the message still counts as handled.
        if (message.SkillIndex == 0) onSkill00LevelUpEvent.Invoke();
        if (message.SkillIndex == 1) onSkill01LevelUpEvent.Invoke();
        return true;
    }
}
