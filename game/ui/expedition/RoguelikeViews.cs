/*
 * Fills cells that already exist in a screen from the data of a run, and creates none. Cells and
 * data are matched by index: surplus cells are hidden or deactivated, and surplus data is left
 * out. The figure lookups return null if the room's variation offers nothing suitable. Party and
 * neighbouring doors are read from the roguelike module at the time of the call, so callers must
 * call again after a change.
 */
namespace Stellan.Beta;

/// <summary>Fills existing cells and hides those that aren't needed.</summary>
internal static class RoguelikeViews
{
    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    public static void ShowFinds(this CurrencyContextHolder[] holders, IReadOnlyList<RoguelikeRewardSaveData> rewards)
    {
        for (int i = 0; i < holders.Length; i++)
        {
            bool isUsed = i < rewards.Count;
            // With 5 cells and 3 rewards, cells 3 and 4 are hidden and lose their context, so a
            // reused cell keeps nothing from an earlier call.
            holders[i].Owner.ActiveSelf = isUsed;
            if (isUsed) holders[i].SetContext(rewards[i].id, rewards[i].amount);
            else holders[i].RemoveContext();
        }
    }

    public static void ShowRules(this ModifierContextHolder[] holders, IReadOnlyList<AbstractDamageModifier> modifiers)
    {
        for (int i = 0; i < holders.Length; i++)
        {
            bool isUsed = i < modifiers.Count;
            holders[i].Owner.ActiveSelf = isUsed;
            if (isUsed) holders[i].SetContext(modifiers[i]);
            else holders[i].RemoveContext();
        }
    }

    /// <summary>Returns the figure of a foe in the room, or null if there is none. Neighbouring doors show different ones.</summary>
    public static Sprite? FindFoe(this RoguelikeRoomSaveData room) =>
        room.GetVariation() is { figures: { Length: > 0 } figures } ? figures[Math.Max(0, CollectionSearchTools.GetIndexOf(Module.NextRooms, room)) % figures.Length] : null;

    /// <summary>Returns the figure of the room's boss, or null if there is none.</summary>
    public static Sprite? FindBoss(this RoguelikeRoomSaveData room) =>
        room.GetVariation() is { bosses: [var boss, ..] } && room.GetStageLevel().Waves.Any(static w => w.Any(static f => f is { isBoss: true }))
            ? boss.character.battlerTemplate?.Owner.GetBelow<FigureView>()?.Sprite
            : null;

    /// <summary>Shows the party's heroes in their places.</summary>
    public static void ShowParty(UIRoguelikeCharacterAbstract[] places, Label? scoreText, Label? levelText, UIPartyFormation[] formations)
    {
        var party = Module.Party;
        // Follows the party's own indices, so a place without a hero stays null and the formations
        // see the gap. Without a party the length is 0.
        string?[] ids = new string?[party?.Count ?? 0];
        // Each hero adds Level + 1, as levels count from 0: heroes with Level 0 and 4 give 1 + 5 =
        // 6.
        int score = 0, level = 0;
        for (int i = 0; i < places.Length; i++)
        {
            // The length check must come first: it keeps the index in range and also covers a null
            // party.
            if (i >= ids.Length || party![i].Find() is not { } character)
            {
                places[i].Deactivate();
                continue;
            }
            places[i].Activate(party[i]!);
            (ids[i], score, level) = (character.Id, score + character.BattleScore, level + character.Level + 1);
        }
        // The battle popup's party passes null here and writes its own score, which includes
        // wounds.
        if (scoreText != null) scoreText.Text = $"{score:N0}";
        if (levelText != null) levelText.Text = level.ToString(CultureInfo.InvariantCulture);
        foreach (var formation in formations)
        {
            if (party == null) formation.Clear();
            else formation.Refresh(ids);
        }
    }
}
