namespace Stellan.Beta;

/// <summary>
/// Adds up the damage and the healing of each party member during a fight, and honours the hero with the highest sum after a victory.
/// </summary>
public sealed class FightHero : Component, IPingReceiver
{
    /// <summary>Signs of honour, one for each place of the party.</summary>
    [Authored] public SceneObject[] signs = [];

    private readonly Dictionary<CharacterGameObject, long> _deeds = [];
    private GameSlotContextHolder? _lane;

    /// <summary>Shows the best hero's sign of honour. Called when the fight has been won.</summary>
    public void Honour()
    {
        var party = _lane!.GameSlot!.Manager!.PlayerCharacters;
        var best = party.Where(hero => hero != null && _deeds.ContainsKey(hero)).MaxBy(hero => _deeds[hero!]);
        // A hero who fights alone can't be better than others.
        if (party.Count(static hero => hero != null) < 2) return;
        int place = best == null ? -1 : party.ToList().IndexOf(best);
        if (place < 0 || place >= signs.Length) return;
        signs[place].ActiveSelf = true;
        signs[place].Get<Animator>()?.SetTrigger("Invoke Trigger");
    }

    protected override void OnEnable()
    {
        _lane = Owner.GetAbove<GameSlotContextHolder>();
        _deeds.Clear();
        foreach (var sign in signs) sign.ActiveSelf = false;
        this.Listen<DamageAppliedEvent>(OnDamageApplied);
    }

    private bool OnDamageApplied(DamageAppliedEvent e)
    {
        if (e.Damage.Caster is not { } hero || hero.genericMode is not { } battle || battle != _lane?.GameSlot?.Manager || !battle.PlayerCharacters.Contains(hero)) return false;
        _deeds[hero] = _deeds.GetValueOrDefault(hero) + e.Damage.AmountFelt;
        return true;
    }
}
