namespace Stellan.Beta;

/// <summary>Tells players who already have the featured hero what another one brings, and what the hero's next grade takes.</summary>
public sealed class DuplicateHeroHint : Component
{
    /// <summary>The featured hero.</summary>
    [Authored(Required = true)] public CharacterDefinition hero;

    /// <summary>Shows these words. Hidden if the player doesn't have the hero.</summary>
    [Authored(Required = true)] public Label text;

    private readonly Ticker _looks = new(0.5);

    protected override void OnEnable() => _looks.Hurry();

    protected override void OnLateFrame()
    {
        if (!_looks.Tick()) return;
        var owned = CharacterFactory.Instance.Instances.GetValueOrDefault(hero.Id);
        text.Owner.Parent!.ActiveSelf = owned != null;
        if (owned == null || Echoes.Foresee(hero, 0) is not var (currency, amount)) return;
        bool isEcho = currency.Definition == hero.CurrencyEquivalent && !CharacterGradeUpTools.IsGradeMax(owned);
        text.SetKey(isEcho ? "Shrine.Featured.Echoes" : "Shrine.Featured.Again", CurrencyWords.Write(currency.Definition, amount), currency.Amount,
            isEcho ? CharacterGradeUpTools.GetSteps(owned).First()[1].Cost : 0);
    }
}
