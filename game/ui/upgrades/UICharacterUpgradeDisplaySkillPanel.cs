namespace Stellan.Beta;

/// <summary>Raises skills.</summary>
public sealed class UICharacterUpgradeDisplaySkillPanel : UICharacterUpgradeDisplayAbstractPanel, IPingReceiver
{
    /// <summary>The chosen character's first skill rose.</summary>
    [Authored] public BindableEvent onSkill00LevelUpEvent { get; } = new();

    /// <summary>The chosen character's second skill rose.</summary>
    [Authored] public BindableEvent onSkill01LevelUpEvent { get; } = new();

    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.SkillLevel;

    public void Invoke(int index) => Try((Character c, out string key) => CharacterSkillLevelUpTools.TrySkillLevelUp(c, index, out key));

    public override bool IsDue(Character thing) => CharacterSkillLevelUpTools.CanSkillLevelUp(thing);

    public override RiseBill Reckon(List<Character> characters)
    {
        var bill = new RiseBill();
        foreach (var character in characters)
        {
            CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(character, out var books);
            int[] levels = [.. character.SkillLevels];
            bool hasRisen = true;
            while (hasRisen)
            {
                hasRisen = false;
                for (int i = 0; i < levels.Length; i++)
                {
                    if (!CharacterSkillLevelUpTools.CanSkillLevelUpBySkillLevel(character, levels[i])
                        || !bill.TryAdd(character, (books, CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillLevel(character, levels[i])))) continue;
                    levels[i]++;
                    hasRisen = true;
                }
            }
        }
        return bill;
    }

    public override void InvokeAll(List<Character> characters)
    {
        var risen = new List<Character>();
        foreach (var character in characters)
        {
            if (CharacterSkillLevelUpTools.CanSkillLevelUp(character)) risen.Add(character);
            bool hasRisen = true;
            while (hasRisen && CharacterSkillLevelUpTools.CanSkillLevelUp(character))
            {
                hasRisen = false;
                // One level each, so that skills rise evenly.
                for (int i = 0; i < character.Skills.Count; i++) hasRisen |= CharacterSkillLevelUpTools.TrySkillLevelUp(character, i, out _);
            }
        }
        TellRisen(risen);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<CharacterSkillLevelUpEvent>(OnLevelUp);
    }

    private bool OnLevelUp(CharacterSkillLevelUpEvent message)
    {
        if (Character?.Id != message.CharacterId) return false;
        if (message.SkillIndex == 0) onSkill00LevelUpEvent.Invoke();
        if (message.SkillIndex == 1) onSkill01LevelUpEvent.Invoke();
        return true;
    }
}
