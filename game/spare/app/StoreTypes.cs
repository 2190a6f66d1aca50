namespace Stellan.Beta;

/// <summary>Kinds of <see cref="AbstractMarketGoodData"/>. The game distinguishes them by their classes, like those below.</summary>
public enum GoodType { Currency = 0 }

/// <summary>Kinds of <see cref="AbstractMembershipConditionData"/>.</summary>
public enum MembershipConditionType { AccountLevel = 0, ContinentProgress = 1, SectorProgress = 2, CollectibleLevel = 3, CharacterCount = 4, BattleScore = 5 }

/// <summary>Kinds of <see cref="AbstractPopupCollectionConditionData"/>.</summary>
public enum PopupCollectionConditionType { AppReady = 0, DayChange = 1, TrialFinish = 100, CanvasLifecycle = 200 }
