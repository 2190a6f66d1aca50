namespace Corvane.EngineTools.GameDataSystem;

/// <summary>How data is written to its store.</summary>
public enum DataHandlerSetContentMethod
{
    Async = 0,
    Sync = 1,

    /// <summary>Written through the send queue.</summary>
    Queue = 2,
}

/// <summary>The result of loading or saving.</summary>
public struct BaseSaveResult(bool isSuccess, string message, object? data = null)
{
    public readonly bool IsSuccess => isSuccess;

    public readonly string Message => message;

    public string MessageDetail { get; set; } = "";

    public object? Data { get; set; } = data;

    public void SetMessageDetail(string text) => MessageDetail = text;

    public void SetData(object? value) => Data = value;

    public override readonly string ToString() => $"IsSuccess = {IsSuccess}\nMessage = {Message}\nMessageDetail = {MessageDetail}\nData = {Data}";
}
