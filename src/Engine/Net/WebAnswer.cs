namespace Harborside.Engine;

public enum WebResult
{
    InProgress,
    Success,

    /// <summary>No answer came, or not all of it.</summary>
    ConnectionError,

    /// <summary>The server answered with an error status.</summary>
    ProtocolError,

    /// <summary>The answer came but can't be taken.</summary>
    DataProcessingError,
}

internal sealed record WebAnswer(WebResult Result, int Code = 0, string? Error = null)
{
    public static readonly WebAnswer None = new(WebResult.InProgress);

    public byte[] Body { get; init; } = [];

    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();
}
