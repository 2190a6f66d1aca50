/*
 * Fixes the numbers for a leaderboard's subject, order and period.
 */
namespace Stellan.Beta;

public enum LeaderboardRankType { USER = 0, GUILD = 1 }

public enum LeaderboardOrder { DESC = 0, ASC = 1 }

public enum LeaderboardDateType { DAY = 0, WEEK = 1, MONTH = 2, INFINITY = 3, CUSTOM = 4 }
