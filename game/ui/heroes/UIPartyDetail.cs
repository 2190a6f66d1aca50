using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>Shows a saved party, the player's own or a rival's, and its score.</summary>
public sealed class UIPartyDetail : Component
{
    /// <summary>Show the heroes, in the order of their places.</summary>
    [Authored] public CharacterContextHolder[] characterContextHolders = [];

    /// <summary>Shows the party's score.</summary>
    [Authored(Required = true)] public Label battleScoreText;

    /// <summary>Shows the sum of the party's levels.</summary>
    [Authored(Required = true)] public Label battleLevelText;

    /// <summary>Show the formations that the party has.</summary>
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

    /// <summary>Shows a party. If this version of the game doesn't know a character, their place stays empty.</summary>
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
