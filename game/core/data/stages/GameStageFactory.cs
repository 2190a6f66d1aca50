namespace Corvane.Halcyte.FactoryTypes;

public sealed class GameStageFactory : AbstractInstanceFactoryKeyValueBased<GameStageFactory, GameStage, GameStageDefinition>
{
    /// <summary>The stages that tours play, the furthest last.</summary>
    [Authored] public GameStageDefinition[] tours = [];

    public override string TableName => "GameStages";

    /// <summary>What the furthest tour that was cleared pays of that currency in absence.</summary>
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
