namespace Wendmoor.Fablewick;

/// <summary>
/// Order in which listeners are told that the game's data is loaded, that the game is ready, and that play has begun. Lower values come
/// first. Listeners without a value come before the account.
/// </summary>
internal static class StartOrder
{
    /// <summary>Data that an earlier version stored under other names is converted before anything reads it.</summary>
    public const int FormerNames = -100;

    public const int Products = -99;

    /// <summary>The account, and the connection that receives its messages.</summary>
    public const int Account = 100;

    /// <summary>The modules of all features. The first lane is unlocked by then.</summary>
    public const int Modules = 101;

    /// <summary>Contexts, through which screens show heroes, items and currencies.</summary>
    public const int Contexts = 200;

    /// <summary>Authored things that have a state, such as tales, offers and passes.</summary>
    public const int Things = 201;

    /// <summary>Conditions, which depend on the state of these things.</summary>
    public const int Conditions = 202;

    public const int Quests = 300;

    /// <summary>The market's shelves, whose goods depend on everything above.</summary>
    public const int Shelves = 301;
}
