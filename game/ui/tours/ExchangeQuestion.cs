namespace Stellan.Beta;

/// <summary>Heroes by their ids, and where they go.</summary>
public readonly record struct HeroesMoving(string Where, string[] Heroes);

/// <summary>Asks whether heroes of several lanes change places.</summary>
/// <param name="TitleKey">Names it.</param>
/// <param name="WhyKey">Says below it what it is about.</param>
/// <param name="AnswerKey">The answer that does it.</param>
/// <param name="Coming">Those who are shown first.</param>
/// <param name="Leaving">The others.</param>
/// <param name="Lines">What it is worth, one line for each lane.</param>
/// <param name="Do">Does it.</param>
public sealed record ExchangeQuestion(string TitleKey, string WhyKey, string AnswerKey, HeroesMoving Coming, HeroesMoving Leaving, IEnumerable<string> Lines, Action Do)
{
    /// <summary>The other answer, where it does something, too; null for the usual word.</summary>
    public string? RefusalKey { get; init; }

    /// <inheritdoc cref="RefusalKey"/>
    public Action? Refuse { get; init; }
}
