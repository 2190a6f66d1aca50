using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.FactoryTypes;
using Engine;

namespace Stellan.Beta;

/// <summary>Stages with a part of their own, and the keys that adverts give for them.</summary>
public sealed class GameStageSettings : AbstractAsset
{
    /// <summary>A stage with a key of its own.</summary>
    [Authored] public GameStageDefinition? sanctum, sanctumNightmare, hall, hallNightmare, mine, gold;

    /// <summary>The key of the stage of that name.</summary>
    [Authored] public CurrencyDefinition? sanctumAdvertisementKey, sanctumNightmareAdvertisementKey, hallAdvertisementKey, hallNightmareAdvertisementKey, mineAdvertisementKey, goldAdvertisementKey;

    public override string ID => Id;

    /// <summary>What opens the level's stage instead of its fee.</summary>
    public bool TryGetAdvertisementFee(GameStageLevel stageLevel, out CurrencyDefinition? key)
    {
        (GameStageDefinition? Stage, CurrencyDefinition? Key)[] pairs =
        [
            (sanctum, sanctumAdvertisementKey), (sanctumNightmare, sanctumNightmareAdvertisementKey), (hall, hallAdvertisementKey),
            (hallNightmare, hallNightmareAdvertisementKey), (mine, mineAdvertisementKey), (gold, goldAdvertisementKey),
        ];
        key = Array.Find(pairs, p => p.Stage?.Id == stageLevel.StageId).Key;
        return key != null;
    }
}
