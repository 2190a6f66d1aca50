/*
 * Turns a list of candidates into the final targets of a skill. Each Invoke overload calls the
 * BuildTargets overload for what triggered the skill, then Finish, which filters, orders and cuts
 * the list in place. Subclasses supply the candidates and can override the filter, the order and
 * the limit for a skill level. The cut comes last, so the order decides who remains.
 */
namespace Corvane.Halcyte;

/// <summary>Order of a skill's targets.</summary>
public enum SkillTargetSortContext
{
    None = 0,
    Shuffle = 1,
    /// <summary>
    /// Finish relies on these numbers: from here to PowerDsc they have no gaps, with ascending
    /// orders even and descending ones odd. A new sorted order has to keep to that and needs a key
    /// in KeyOf.
    /// </summary>
    HealthCurrentAsc = 2,
    HealthCurrentDsc = 3,
    HealthMaxAsc = 4,
    HealthMaxDsc = 5,
    HealthNormalAsc = 6,
    HealthNormalDsc = 7,
    PowerAsc = 8,
    PowerDsc = 9,
}

/// <summary>
/// Selects the targets of a skill: collects the candidates, removes those that a filter rejects, sorts the rest and limits their number.
/// </summary>
public abstract class SkillTargetSelector : SkillAsset
{
    /// <summary>Filters that a target must all pass.</summary>
    [Authored] public SkillTargetFilter[] filters = [];

    /// <summary>
    /// The list isn't emptied first. Entries that the caller leaves in it are filtered, sorted and
    /// counted towards the limit like new ones.
    /// </summary>
    public void Invoke(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel)
    {
        BuildTargets(targets, selectorOwner, skill, skillLevel);
        Finish(targets, selectorOwner, skill, skillLevel);
    }

    public void Invoke(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, Damage damage)
    {
        BuildTargets(targets, selectorOwner, skill, skillLevel, damage);
        Finish(targets, selectorOwner, skill, skillLevel);
    }

    public void Invoke(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, CharacterGameObject target)
    {
        BuildTargets(targets, selectorOwner, skill, skillLevel, target);
        Finish(targets, selectorOwner, skill, skillLevel);
    }

    /// <summary>Returns whether a target is in range, the border included. A range of 0 or less has no limit.</summary>
    public static bool CheckTargetIsInRange(CharacterGameObject target, Vector3 position, float range) =>
        range <= 0 || Vector3.DistanceSquared(target.Pivot.WorldPosition, position) <= range * range;

    protected abstract void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel);

    /// <summary>
    /// A selector that doesn't override this overload or the next one ignores the damage or the
    /// given target and collects its usual candidates.
    /// </summary>
    protected virtual void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, Damage damage) =>
        BuildTargets(targets, selectorOwner, skill, skillLevel);

    protected virtual void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
        BuildTargets(targets, selectorOwner, skill, skillLevel);

    protected virtual bool FilterTarget(CharacterGameObject selectorOwner, Skill skill, int skillLevel, CharacterGameObject target) => true;

    protected virtual SkillTargetSortContext GetSortContext(int skillLevel) => SkillTargetSortContext.None;

    /// <summary>Returns the highest number of targets; 0 or less for no limit.</summary>
    protected virtual int GetCountLimit(int skillLevel) => 0;

    protected static void AddOnce(List<CharacterGameObject?> targets, CharacterGameObject target)
    {
        if (!targets.Contains(target)) targets.Add(target);
    }

    /// <summary>Adds the living fighters of one side of the owner's battle that are within range of a point.</summary>
    protected static void AddSide(List<CharacterGameObject?> targets, CharacterGameObject owner, bool isOwn, Vector3 centre, float range)
    {
        // An owner without a battle adds nobody.
        if (owner.genericMode is not { } mode) return;
        // The sides are relative to the owner. For a foe, isPlayerCharacter is false: with isOwn
        // true the two differ and the wave is searched; with isOwn false they match and the party
        // is searched.
        foreach (var target in owner.isPlayerCharacter == isOwn ? mode.PlayerCharacters : mode.Wave)
            if (target is { isLive: true } && CheckTargetIsInRange(target, centre, range)) AddOnce(targets, target);
    }

    /// <summary>
    /// Finish asks for a key only for the sorted orders, so the last arm serves PowerAsc and
    /// PowerDsc.
    /// </summary>
    private static float KeyOf(CharacterGameObject target, SkillTargetSortContext context) => context switch
    {
        SkillTargetSortContext.HealthCurrentAsc or SkillTargetSortContext.HealthCurrentDsc => target.Health,
        SkillTargetSortContext.HealthMaxAsc or SkillTargetSortContext.HealthMaxDsc => target.HealthMax,
        SkillTargetSortContext.HealthNormalAsc or SkillTargetSortContext.HealthNormalDsc => target.HealthNormal,
        _ => target.Spec[CharacterGameObject.Matrix.GetPower().Id],
    };

    private void Finish(List<CharacterGameObject?> targets, CharacterGameObject owner, Skill skill, int level)
    {
        // The test for null and dead entries comes first, so FilterTarget and the filters only see
        // living fighters. It also covers candidates that a subclass added without checking them.
        targets.RemoveAll(t => t is not { isLive: true } || !FilterTarget(owner, skill, level, t) || Array.Exists(filters, f => !f.ValidateTarget(owner, skill, level, t)));
        var context = GetSortContext(level);
        if (context == SkillTargetSortContext.Shuffle) SimpleCollectionTools.Shuffle(targets);
        else if (context is >= SkillTargetSortContext.HealthCurrentAsc and <= SkillTargetSortContext.PowerDsc)
        {
            // Ascending orders have even numbers.
            int direction = (int)context % 2 == 0 ? 1 : -1;
            // No entry is null after the removal above. With HealthCurrentDsc (3, odd) the
            // direction is -1, so health 80 comes before health 30. Sort isn't stable, so fighters
            // with equal keys can end up in any order.
            targets.Sort((a, b) => direction * KeyOf(a!, context).CompareTo(KeyOf(b!, context)));
        }
        int most = GetCountLimit(level);
        // With 5 targets and a limit of 3, the entries at 3 and 4 are removed and the first three
        // stay.
        if (most >= 1 && targets.Count > most) targets.RemoveRange(most, targets.Count - most);
    }
}
