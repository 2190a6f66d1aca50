namespace Stellan.DataBind;

/// <summary>Says what one more step of an upgrade brings the character: "Attack 199 › 219". Bound to a value that changes with its stats.</summary>
public sealed class CharacterGainSetter : AbstractSetter
{
    /// <summary>The upgrade: a grade, an element's level, or else a level.</summary>
    [Authored] public CharacterUpgradeType type = CharacterUpgradeType.SkillLevel;

    /// <summary>The upgrade has been made: it shows what that has brought.</summary>
    [Authored] public bool isMade;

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
        var other = CharacterSnapshot.Dummy;
        other.Import(character);
        int step = isMade ? -1 : 1;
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

    private static string Show(GamePropertyAsset property, int value) => string.Format(CultureInfo.InvariantCulture, string.IsNullOrEmpty(property.ValueFormat) ? "{0:N0}" : property.ValueFormat, value);
}
