using Harborside.Protocol;

namespace Harborside.Game.Backend;

public static class Utils
{
    // Texts in errors that bad connections cause. They aren't faults of the game.
    private static readonly string[] ExpectedMessages =
    [
        "Failed to transmit data", "Failed to receive data", "Received no data in response", "Cannot resolve destination host",
        "Cannot connect to destination host", "Unable to complete SSL connection", "SSL CA certificate error", "No Internet Connection",
        "Unterminated string.",
    ];

    private static readonly string[] ExpectedRefusals =
    [
        "Reading the request body timed out due to data arriving too slowly.", "An unexpected error occurred server-side: Request timeout",
    ];

    /// <summary>Logs a failed request: as a warning if the connection or the player can have caused it, otherwise as an error.</summary>
    public static void LogErrorResponse(this TavrinErrorResponse error, string context, string message)
    {
        var text = $"[{context}] {message}\nError code: {error.ErrorCode}\nError message: {error.ErrorMessage}";
        if (error.IsExpected())
            Log.Warning(text);
        else
            Log.Error(text);
    }

    /// <summary>Whether the connection or the player can have caused an error, so that it is no fault of the game.</summary>
    public static bool IsExpected(this TavrinErrorResponse error) => error.ErrorCode switch
    {
        TavrinAPIResponseCode.Unknown => ExpectedMessages.Any(error.ErrorMessage.Contains),
        TavrinAPIResponseCode.BadRequest => ExpectedRefusals.Any(error.ErrorMessage.Contains),
        >= TavrinAPIResponseCode.Unauthorized and <= TavrinAPIResponseCode.CloudStorageIncompatibleSystemVersion => true,
        TavrinAPIResponseCode.GameFriendRequestExists or TavrinAPIResponseCode.GameFriendsNoSuchRequest
            or TavrinAPIResponseCode.GameFriendsNoSuchFriendship or TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester
            or TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget or TavrinAPIResponseCode.GameProfileNotFound => true,
        _ => false,
    };
}
