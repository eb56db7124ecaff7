namespace Harborside.Protocol;

/// <summary>
/// Base class of all responses. Each derived class adds its content. Properties that are missing in a response keep their defaults.
/// </summary>
public record TavrinBaseAPIResponse
{
    /// <summary>The server sends OK if it hasn't set another code.</summary>
    public TavrinAPIResponseCode ResponseCode { get; init; }

    public string ResponseMessage { get; init; } = "";
}

public sealed record TavrinErrorResponse(TavrinAPIResponseCode ErrorCode, string ErrorMessage = "");
