using Corvane.EngineTools.GameObjectHelper;

namespace Stellan.Beta;

/// <summary>How one of a lane's party is doing, beside their portrait instead of under their feet.</summary>
public sealed class FighterCondition : Component
{
    private const float SecondsBetween = 0.14f;

    /// <summary>Their place in the party, from 0.</summary>
    [Authored(Min = 0)] public int place;

    /// <summary>What is left of their life, from 0 to 1.</summary>
    [Authored(Required = true)] public ProgressBar life;

    /// <summary>The same as a number.</summary>
    [Authored(Required = true)] public Label number;

    /// <summary>Turns pale when they fall.</summary>
    [Authored(Required = true)] public CanvasGroup face;

    /// <summary>How pale: 1 is as before.</summary>
    [Authored(Min = 0, Max = 1)] public float paleness = 0.35f;

    /// <summary>Shown when they have fallen.</summary>
    [Authored(Required = true)] public SceneObject fallen;

    /// <summary>Shown while a shield holds.</summary>
    [Authored(Required = true)] public SceneObject shielded;

    /// <summary>Shown when the level's rules make their blows stronger.</summary>
    [Authored(Required = true)] public SceneObject favoured;

    /// <summary>Shows the picture of the rule that favours them.</summary>
    [Authored(Required = true)] public Image rule;

    /// <summary>Shown when the level's rules make their blows weaker.</summary>
    [Authored(Required = true)] public SceneObject hindered;

    /// <summary>Hops after a victory; its state is named "Cheer".</summary>
    [Authored] public Animator? cheering;

    private (CharacterGameObject? Fighter, bool HasFallen) _shown = (null, true);
    private GameSlotContextHolder? _lane;
    private int _life = -1;

    /// <summary>Whoever still stands is glad, one after the other.</summary>
    public void Cheer()
    {
        if (_shown.Fighter is { isLive: true }) StartRoutine(CheerInTurn());
    }

    /// <summary>The player points at them: if a level heals there, it is theirs.</summary>
    public void Point()
    {
        if (_shown.Fighter is { isLive: true } fighter) Owner.GetAbove<AbstractUICanvas>()?.Owner.GetBelow<UIFightHelp>()?.Offer(CharacterFactory.Instance.Instances[fighter.ownerId]);
    }

    protected override void OnStart() => _lane = Owner.GetAbove<GameSlotContextHolder>();

    protected override void OnFrame()
    {
        var places = _lane?.GameSlot?.Manager?.PlayerCharacters;
        var fighter = places != null && place < places.Count ? places[place] : null;
        bool hasFallen = fighter is { isLive: false };
        if (_shown != (fighter, hasFallen)) Show(fighter, hasFallen);
        if (fighter is not { isLive: true }) return;
        shielded.ActiveSelf = fighter.Shield > 0;
        life.Value = fighter.HealthNormal;
        if (_life != fighter.Health) number.Text = HealthBar.Write(_life = fighter.Health);
    }

    private IEnumerator<Wait?> CheerInTurn()
    {
        yield return Wait.Seconds(place * SecondsBetween);
        cheering?.Play("Cheer");
    }

    private void Show(CharacterGameObject? fighter, bool hasFallen)
    {
        _shown = (fighter, hasFallen);
        _life = -1;
        face.Alpha = hasFallen ? paleness : 1;
        life.Owner.ActiveSelf = fighter is { isLive: true };
        fallen.ActiveSelf = hasFallen;
        shielded.ActiveSelf = false;
        var help = hasFallen ? null : FindRule(fighter, static r => r.DamageFactor > 0);
        favoured.ActiveSelf = help != null;
        rule.Sprite = help?.Icon;
        hindered.ActiveSelf = !hasFallen && FindRule(fighter, static r => r.DamageFactor < 0) != null;
    }

    private static AbstractDamageModifier? FindRule(CharacterGameObject? fighter, Func<AbstractDamageModifier, bool> kind) =>
        fighter is { genericMode: { StageLevel.Modifiers: { } rules } mode, Snapshot: { } snapshot } ? Array.Find(rules, r => r != null && kind(r) && r.Validate(mode, snapshot)) : null;
}
