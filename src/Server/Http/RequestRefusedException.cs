namespace Harborside.Server;

/// <summary>Ends a request with a refusal that the game understands. The message is for its log, never for the player.</summary>
public sealed class RequestRefusedException(TavrinAPIResponseCode code, string message) : Exception(message)
{
    public TavrinAPIResponseCode Code => code;
}
