namespace Stellan.Beta;

/// <summary>The ids of heroes who change lanes, with a text that says where they go.</summary>
public readonly record struct HeroesMoving(string Where, string[] Heroes);

/// <summary>A question that asks whether heroes of several lanes change places.</summary>
/// <param name="TitleKey">Text key of the title.</param>
/// <param name="WhyKey">Text key of the explanation below the title.</param>
/// <param name="AnswerKey">Text key of the answer that accepts the exchange.</param>
/// <param name="Coming">The heroes who are shown first.</param>
/// <param name="Leaving">The heroes who are shown after them.</param>
/// <param name="Lines">Say what the exchange is worth, with a line for each lane.</param>
/// <param name="Do">Carries out the exchange.</param>
public sealed record ExchangeQuestion(string TitleKey, string WhyKey, string AnswerKey, HeroesMoving Coming, HeroesMoving Leaving, IEnumerable<string> Lines, Action Do)
{
    /// <summary>Text key of the other answer if it has an effect of its own. Null for the usual text.</summary>
    public string? RefusalKey { get; init; }

    /// <summary>Called after the other answer. Null if it has no effect of its own.</summary>
    public Action? Refuse { get; init; }
}
