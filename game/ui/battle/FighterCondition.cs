using Corvane.EngineTools.GameObjectHelper;

namespace Stellan.Beta;

/// <summary>Shows the condition of a party member beside their portrait, instead of under their feet.</summary>
public sealed class FighterCondition : Component
{
    private const float SecondsBetween = 0.14f;

    /// <summary>The hero's place in the party, from 0.</summary>
    [Authored(Min = 0)] public int place;

    /// <summary>Shows the part of the hero's health that is left, from 0 to 1.</summary>
    [Authored(Required = true)] public ProgressBar life;

    /// <summary>Shows the hero's health as a number.</summary>
    [Authored(Required = true)] public Label number;

    /// <summary>The hero's face, which turns pale when the hero falls.</summary>
    [Authored(Required = true)] public CanvasGroup face;

    /// <summary>Opacity of a fallen hero's face.</summary>
    [Authored(Min = 0, Max = 1)] public float paleness = 0.35f;

    /// <summary>Shown while the hero has fallen.</summary>
    [Authored(Required = true)] public SceneObject fallen;

    /// <summary>Shown while the hero has a shield.</summary>
    [Authored(Required = true)] public SceneObject shielded;

    /// <summary>Shown if the level's rules increase the hero's damage.</summary>
    [Authored(Required = true)] public SceneObject favoured;

    /// <summary>Shows the icon of the rule that increases the damage.</summary>
    [Authored(Required = true)] public Image rule;

    /// <summary>Shown if the level's rules reduce the hero's damage.</summary>
    [Authored(Required = true)] public SceneObject hindered;

    /// <summary>Plays its state "Cheer" after a victory.</summary>
    [Authored] public Animator? cheering;

    private (CharacterGameObject? Fighter, bool HasFallen) _shown = (null, true);
    private GameSlotContextHolder? _lane;
    private int _life = -1;

    /// <summary>Lets the hero cheer if they are still standing. The party's heroes cheer one after the other.</summary>
    public void Cheer()
    {
        if (_shown.Fighter is { isLive: true }) StartRoutine(CheerInTurn());
    }

    /// <summary>Called when the player clicks the hero. If new levels heal in this fight, the next one is offered for this hero.</summary>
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
