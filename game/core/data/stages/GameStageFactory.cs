namespace Corvane.Halcyte.FactoryTypes;

public sealed class GameStageFactory : AbstractInstanceFactoryKeyValueBased<GameStageFactory, GameStage, GameStageDefinition>
{
    /// <summary>Stages that tours play, the most advanced last.</summary>
    [Authored] public GameStageDefinition[] tours = [];

    public override string TableName => "GameStages";

    /// <summary>
    /// Finds the reward in a currency for the player's absence, from the most advanced tour in which a level has been won.
    /// </summary>
    public bool TryGetLatestTourByOfflineReward(CurrencyDefinition targetCurrency, out int amount)
    {
        for (int i = tours.Length - 1; i >= 0; i--)
        {
            if (!Instances.TryGetValue(tours[i].Id, out var stage) || !stage.IsUnlocked || stage.LevelCleared < 0) continue;
            var reward = Array.Find(stage.Definition.GetLevel(stage.LevelCleared).offlineRewards ?? [], r => r.Currency.Id == targetCurrency.Id);
            if (reward == null) continue;
            amount = reward.AmountFiltered;
            return true;
        }
        amount = 0;
        return false;
    }
}
