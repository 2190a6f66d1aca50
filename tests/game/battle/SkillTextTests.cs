/*
 * Holds each hero's active skill against its own description, at five levels. Read turns the text
 * into a summary and Cast performs the skill in a battle and sums up what happened. Both end in
 * Describe, so one string comparison covers all features, and a new feature must be added to both
 * sides. Mismatches are collected and reported together.
 */
using System.Text.RegularExpressions;
using Scenes.Game;

namespace Tests.Game.Battle;

public sealed partial class SkillTextTests : PlaygroundTest
{
    /// <summary>
    /// Compares the damage or healing, as a share of the caster's attack, the targets that are hit, burnt, weakened and shielded, and the
    /// fighters who act sooner.
    /// </summary>
    [Fact]
    public void Every_heros_skill_does_what_its_text_says()
    {
        var wrong = new List<string>();
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer))
            for (int level = 0; level < 5; level++)
            {
                var skill = hero.skills.First(static s => !s.IsPassive);
                // The level is padded to four digits, so level 3 of a skill looks for a key that
                // ends in Desc.0003.
                string text = Localization.Get($"Skill.{skill.Id}.Desc.{level:0000}"), seen = Cast(hero.Id, skill, level), told = Read(text);
                if (seen != told) wrong.Add($"{skill.Id} {level}: {text}\n  told {told}\n  seen {seen}");
            }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [GeneratedRegex(@"(\d+)%")]
    private static partial Regex Percent { get; }

    private static string Read(string text)
    {
        // The numbers are compared with the count of foes hit in Cast, so "every foe" fits only a
        // wave of two.
        int foes = !text.Contains("Deals") ? 0 : text.Contains("every foe") ? 2 : 1;
        int shielded = text.Contains("shields the party") ? 2 : text.Contains("shield") ? 1 : 0;
        int hastened = text.Contains("party act sooner") ? 2 : text.Contains("ready again sooner") ? 1 : 0;
        // Takes the first percentage in the text as the strength. A text without one makes
        // int.Parse throw.
        return Describe(int.Parse(Percent.Match(text).Groups[1].Value), foes, text.Contains("weakest foe"), text.Contains("burns"), text.Contains("weakens"), shielded, hastened);
    }

    private static string Describe(int percent, int foes, bool isWeakest, bool burns, bool weakens, int shielded, int hastened) =>
        $"{percent}%, foes {foes}, weakest {isWeakest}, burns {burns}, weakens {weakens}, shielded {shielded}, hastened {hastened}";

    private string Cast(string heroId, Skill skill, int level)
    {
        // Bram is the partner of all others and Wren is his, so no hero is sent twice.
        var lane = GameScene.Send("Lane0", "AmberOrchard", 0, heroId, heroId == "Bram" ? "Wren" : "Bram");
        Game.StepUntil(() => lane.Manager!.IsPlaying);
        CharacterGameObject[] party = [.. lane.Manager!.PlayerCharacters.OfType<CharacterGameObject>()], foes = [.. lane.Manager.Wave.OfType<CharacterGameObject>()];
        // Half of a huge health leaves room for both healing and damage without anyone dying.
        foreach (var fighter in party.Concat(foes)) (fighter.HealthMax, fighter.Health, fighter.Shield) = (1_000_000, 500_000, 0);
        // The last foe becomes the weakest while the skill is aimed at the first, so a skill that
        // seeks the weakest is told apart from one that hits its target.
        foes[^1].Health = 400_000;
        var caster = party[0];
        caster.Spec["Power"] = caster.SpecBase["Power"] = 10_000;
        var hit = new HashSet<CharacterGameObject>();
        int percent = 0;
        // Strength is rounded to tenths of a percent first. A base of 12,549 at a power of 10,000
        // gives 1254.9, then 1255, then 125.5 and so 126, where rounding once would give 125.
        // Damage over time is left out, as it would overwrite the strength of the direct hit.
        MessageAction<DamageAppliedEvent> note = e =>
        {
            if (e.Damage.Skill != skill || e.Damage.IsDot) return false;
            // Damage is a whole number, so half a percent may be slightly too low.
            percent = (int)MathF.Round(MathF.Round(e.Damage.AmountBase * 1000f / caster.Spec["Power"]) / 10);
            if (!e.Damage.IsHeal) hit.Add(e.Damage.Target!);
            return true;
        };
        PingSystem.Listen(this, note);
        float[] ready = Array.ConvertAll(party, ReadyOf);
        foreach (var flow in skill.activeFlows) flow.Invoke(caster, skill, level, foes[0]);
        // Counted right after the cast, since a step could change Cooldown by itself. A larger
        // value than before counts as acting sooner.
        int shielded = party.Count(static c => c.Shield > 0), hastened = party.Where((c, i) => ReadyOf(c) > ready[i]).Count();
        // Arrows need time to reach their targets.
        Game.Step(1);
        // Takes the same delegate that was registered. Cast runs many times in one test, and
        // earlier listeners mustn't pile up.
        PingSystem.Unlisten(this, note);
        bool burns = foes.Any(static f => f.HasEffectCategory("Burn")), weakens = foes.Any(static f => f.HasEffectCategory("Weakness"));
        return Describe(percent, hit.Count, hit.Count == 1 && hit.Contains(foes[^1]), burns, weakens, shielded, hastened);
    }

    private static float ReadyOf(CharacterGameObject fighter) => fighter.Skills.First(static s => !s.IsPassive).Cooldown;
}
