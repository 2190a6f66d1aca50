namespace Services;

/// <summary>Every fault found in the server's content, one a line: file, line, what is wrong.</summary>
public sealed class ServerContentException(IReadOnlyList<string> errors) : Exception(string.Join('\n', errors))
{
    public IReadOnlyList<string> Errors { get; } = errors;
}
