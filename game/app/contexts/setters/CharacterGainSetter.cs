namespace Stellan.DataBind;

/// <summary>
/// Shows the effect of one more step of an upgrade on the character's stats, such as "Attack 199 › 219". Has to be bound to a value that
/// changes with the stats.
/// </summary>
public sealed class CharacterGainSetter : AbstractSetter
{
    /// <summary>The upgrade: a grade, an element level or, for any other type, a level.</summary>
    [Authored] public CharacterUpgradeType type = CharacterUpgradeType.SkillLevel;

    /// <summary>Whether the upgrade has already been made, so that its past effect is shown.</summary>
    [Authored] public bool isMade;

    /// <summary>The stats that are shown.</summary>
    [Authored(Required = true)] public GamePropertyAsset[] properties = [];

    /// <summary>The label; the one on the same object if left out.</summary>
    [Authored] public Label? reference;

    /// <summary>How many steps have been made together.</summary>
    public int StepsMade { get; set; } = 1;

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
        var other = CharacterSnapshot.Dummy;
        other.Import(character);
        int step = isMade ? -StepsMade : 1;
        if (type == CharacterUpgradeType.GradeLevel) other.Grade += step;
        else if (type == CharacterUpgradeType.ElementLevel) other.ElementLevel = Math.Clamp(other.ElementLevel + step, 0, CharacterElementLevelTable.Instance.SheetObjects.Count - 1);
        else other.Level += step;
        var spec = CharacterFactory.Instance.playerCharacterSpecCalculator.GetCharacterSpec(other);
        reference!.Text = string.Join("      ", properties.Where(p => spec[p.Id] != character.Specs[p.Id]).Select(p =>
        {
            var (before, after) = isMade ? (spec[p.Id], character.Specs[p.Id]) : (character.Specs[p.Id], spec[p.Id]);
            return $"{Localization.Get(p.NameKey)} {Show(p, before)} › <color=#3E8A45>{Show(p, after)}</color>";
        }));
    }

    private static string Show(GamePropertyAsset property, int value) =>
        string.Format(CultureInfo.InvariantCulture, string.IsNullOrEmpty(property.ValueFormat) ? "{0:N0}" : property.ValueFormat, value);
}
