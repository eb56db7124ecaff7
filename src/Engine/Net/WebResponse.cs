namespace Harborside.Engine;

public enum WebResult
{
    InProgress,
    Success,

    /// <summary>No response arrived, or only a part of it.</summary>
    ConnectionError,

    /// <summary>The server responded with an error status.</summary>
    ProtocolError,

    /// <summary>The response arrived, but can't be used because it is too large.</summary>
    DataProcessingError,
}

internal sealed record WebResponse(WebResult Result, int Code = 0, string? Error = null)
{
    public static readonly WebResponse None = new(WebResult.InProgress);

    public byte[] Body { get; init; } = [];

    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();
}
