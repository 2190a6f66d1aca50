namespace Stellan.DataBind;

/// <summary>Says what one more step of an upgrade brings the character: "Attack 199 › 219". Bound to a value that changes with its stats.</summary>
public sealed class CharacterGainSetter : AbstractSetter
{
    /// <summary>The upgrade: a grade, an element's level, or else a level.</summary>
    [Authored] public CharacterUpgradeType type = CharacterUpgradeType.SkillLevel;

    /// <summary>The stats that it speaks of.</summary>
    [Authored(Required = true)] public GamePropertyAsset[] properties = [];

    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? reference;

    protected override void OnCreate()
    {
        reference ??= Get<Label>();
        base.OnCreate();
    }

    protected override void OnEnable()
    {
        Localization.OnLanguageChanged += Show;
        Show();
    }

    protected override void OnDisable() => Localization.OnLanguageChanged -= Show;

    protected override void OnValueChanged(object? from, object? to) => Show();

    private void Show()
    {
        if ((contextHolder?.Context as CharacterContext)?.Instance is not { } character) return;
        var next = CharacterSnapshot.Dummy;
        next.Import(character);
        if (type == CharacterUpgradeType.GradeLevel) next.Grade++;
        else if (type == CharacterUpgradeType.ElementLevel) next.ElementLevel = Math.Min(next.ElementLevel + 1, CharacterElementLevelTable.Instance.SheetObjects.Count - 1);
        else next.Level++;
        var spec = CharacterFactory.Instance.playerCharacterSpecCalculator.GetCharacterSpec(next);
        reference!.Text = string.Join("      ", properties.Where(p => spec[p.Id] != character.Specs[p.Id])
            .Select(p => $"{Localization.Get(p.NameKey)} {Show(p, character.Specs[p.Id])} › <color=#3E8A45>{Show(p, spec[p.Id])}</color>"));
    }

    private static string Show(GamePropertyAsset property, int value) => string.Format(CultureInfo.InvariantCulture, string.IsNullOrEmpty(property.ValueFormat) ? "{0:N0}" : property.ValueFormat, value);
}
