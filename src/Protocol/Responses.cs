namespace Harborside.Protocol;

/// <summary>
/// Base class of all responses. Each derived class adds its content. Properties that are missing in a response keep their defaults.
/// </summary>
public record TavrinBaseAPIResponse
{
    public TavrinAPIResponseCode ResponseCode { get; init; } = TavrinAPIResponseCode.OK;

    public string ResponseMessage { get; init; } = "";
}

public sealed record TavrinErrorResponse(TavrinAPIResponseCode ErrorCode, string ErrorMessage = "");
