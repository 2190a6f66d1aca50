/// <summary>Access to the grades of characters, which cost a common currency and the character's own.</summary>
public static class CharacterGradeUpTools
{
    private static CharacterGradeTable Table => CharacterGradeTable.Instance;

    public static bool IsGradeMax(ICharacterSnapshot snapshot) => Table.IsGradeMax(snapshot.Grade);

    /// <summary>Returns whether the character is the first hero, whose grades come with the story and can't be bought.</summary>
    public static bool IsRaisedByStory(ICharacterSnapshot snapshot) => snapshot.Definition.Id == SettingHub.I.Character.defaultCharacter.Id;

    /// <summary>
    /// The common currency is the same for all characters, so the snapshot isn't read and may be
    /// null.
    /// </summary>
    public static bool GetStaticUpgradeCurrency(ICharacterSnapshot? snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetStaticPromotionCurrency(out currency);

    /// <summary>
    /// The current grade selects the price, that is, the price of the step which leaves this grade.
    /// </summary>
    public static int GetStaticUpgradeCost(ICharacterSnapshot snapshot) => Table.GetStaticPromotionCost(snapshot.Grade);

    public static bool CheckUpgradeStaticCost(ICharacterSnapshot snapshot) => Table.CheckStaticPromotionCost(snapshot.Definition, snapshot.Grade);

    public static bool GetContextualUpgradeCurrency(ICharacterSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetContextualPromotionCurrency(snapshot.Definition, out currency);

    /// <summary>
    /// Needs the definition besides the grade, because this price can differ between characters of
    /// the same grade.
    /// </summary>
    public static int GetContextualUpgradeCost(ICharacterSnapshot snapshot) => Table.GetContextualPromotionCost(snapshot.Definition, snapshot.Grade);

    public static bool CheckUpgradeContextualCost(ICharacterSnapshot snapshot) => Table.CheckContextualPromotionCost(snapshot.Definition, snapshot.Grade);

    public static bool CheckUpgradeCosts(ICharacterSnapshot snapshot) => Table.CheckPromotionCosts(snapshot.Definition, snapshot.Grade);

    /// <summary>Returns the prices of all steps from the current grade to the highest one.</summary>
    public static IEnumerable<(Currency? Currency, int Cost)[]> GetSteps(ICharacterSnapshot snapshot)
    {
        // Being an iterator, the method runs nothing until a caller enumerates it, and it reads
        // the snapshot's grade at that time. The currencies are looked up once, as they don't
        // change from step to step. The results of both lookups are dropped, so a currency that
        // isn't found can leave null in the steps, and callers have to deal with it.
        GetStaticUpgradeCurrency(snapshot, out var common);
        GetContextualUpgradeCurrency(snapshot, out var own);
        // Prices are taken for the loop's grade, not the snapshot's. If grade 5 is the highest and
        // the character has grade 3, this yields the prices for 3 and 4. At the highest grade the
        // sequence is empty.
        for (int grade = snapshot.Grade; !Table.IsGradeMax(grade); grade++)
            yield return [(common, Table.GetStaticPromotionCost(grade)), (own, Table.GetContextualPromotionCost(snapshot.Definition, grade))];
    }

    public static bool CanUpgrade(ICharacterSnapshot snapshot) => Table.CanPromote(snapshot.Definition, snapshot.Grade);

    /// <summary>
    /// The exclamation mark only silences the compiler and checks nothing: a null tier would be
    /// handed to the table as it is.
    /// </summary>
    public static int GetSalvageAmount(ICharacterSnapshot snapshot) => Table.GetSalvageAmount(snapshot.Grade, snapshot.Tier!);

    /// <summary>
    /// Takes only the tier from the snapshot, so the amount for a grade that the character doesn't
    /// have can be shown in advance.
    /// </summary>
    public static int GetSalvageAmount(ICharacterSnapshot snapshot, int grade) => Table.GetSalvageAmount(grade, snapshot.Tier!);

    public static string HasNoGradesMessageKey(CharacterDefinition? definition) => Table.GetHasNoGradeMessageKey();

    public static string GradeMaxMessageKey(CharacterDefinition? definition) => Table.GetGradeMaxMessageKey();

    public static bool TryUpgrade(Character character, out string message) => Table.TryPromote(character, out message);
}
