using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>A stored party, the player's own or a rival's: who stands where, and what the party is worth.</summary>
public sealed class UIPartyDetail : Component
{
    /// <summary>Each gets the hero at one place, in their order.</summary>
    [Authored] public CharacterContextHolder[] characterContextHolders = [];

    /// <summary>What the party is worth in a fight.</summary>
    [Authored(Required = true)] public Label battleScoreText;

    /// <summary>The sum of its levels.</summary>
    [Authored(Required = true)] public Label battleLevelText;

    /// <summary>The formations that it makes.</summary>
    [Authored] public UIPartyFormation[] formations = [];

    private int _battleLevel;
    private int _battleScore;

    public int BattleLevel
    {
        get => _battleLevel;
        set
        {
            _battleLevel = value;
            battleLevelText.Text = value.ToString(CultureInfo.InvariantCulture);
        }
    }

    public int BattleScore
    {
        get => _battleScore;
        set
        {
            _battleScore = value;
            battleScoreText.Text = $"{value:N0}";
        }
    }

    /// <summary>A character that this version of the game doesn't know leaves its place empty.</summary>
    public void Refresh(ArenaSlotData? data)
    {
        if (data?.Characters is not { Length: > 0 } characters)
        {
            Clear();
            return;
        }
        string?[] ids = new string?[characters.Length];
        int level = 0;
        for (int i = 0; i < characterContextHolders.Length; i++)
        {
            var character = i < characters.Length ? characters[i] : null;
            if (character == null || !CharacterFactory.Instance.Definitions.TryGetValue(character.Id, out var definition))
            {
                characterContextHolders[i].RemoveContext();
                continue;
            }
            characterContextHolders[i].SetContext(definition, character.Grade, character.Level);
            ids[i] = character.Id;
            level += character.Level + 1;
        }
        BattleLevel = level;
        BattleScore = data.BattleScore;
        foreach (var formation in formations) formation.Refresh(ids);
    }

    public void Clear()
    {
        foreach (var holder in characterContextHolders) holder.RemoveContext();
        BattleLevel = 0;
        BattleScore = 0;
        foreach (var formation in formations) formation.Refresh([]);
    }
}
