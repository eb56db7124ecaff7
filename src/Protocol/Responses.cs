namespace Harborside.Protocol;

/// <summary>The base of every reply: its class says what else comes with it. Whatever a reply lacks keeps its default.</summary>
public record TavrinBaseAPIResponse
{
    public TavrinAPIResponseCode ResponseCode { get; init; } = TavrinAPIResponseCode.OK;

    public string ResponseMessage { get; init; } = "";
}

/// <summary>A refusal.</summary>
public sealed record TavrinErrorResponse(TavrinAPIResponseCode ErrorCode, string ErrorMessage = "");
