namespace Services;

/// <summary>All errors in the server's content, one on each line, with file, line number and message.</summary>
public sealed class ServerContentException(IReadOnlyList<string> errors) : Exception(string.Join('\n', errors))
{
    public IReadOnlyList<string> Errors { get; } = errors;
}
