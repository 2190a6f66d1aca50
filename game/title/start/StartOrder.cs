namespace Wendmoor.Fablewick;

/// <summary>Who hears first that the game's data are there, that it is ready and that it is being played. Lower ones come first; all that names none comes before the account.</summary>
internal static class StartOrder
{
    /// <summary>What a former version kept under other names is taken over before anybody reads it.</summary>
    public const int FormerNames = -100;

    public const int Products = -99;

    /// <summary>The account, and the connection that brings its messages.</summary>
    public const int Account = 100;

    /// <summary>The host's modules. By now the first lane is open.</summary>
    public const int Modules = 101;

    /// <summary>What screens show of each hero, item and currency.</summary>
    public const int Contexts = 200;

    /// <summary>Authored things that keep a state of their own: tales, offers, passes.</summary>
    public const int Things = 201;

    /// <summary>What looks at those things.</summary>
    public const int Conditions = 202;

    public const int Quests = 300;

    /// <summary>The market's, whose goods look at all of the above.</summary>
    public const int Shelves = 301;
}
