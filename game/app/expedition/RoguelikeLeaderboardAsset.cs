using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>Ranks expeditions.</summary>
public sealed class RoguelikeLeaderboardAsset : AbstractLeaderboardAsset
{
    public override IAccountProfileExtraDataProvider? GetAccountProfileExtraDataProvider() => null;
}
