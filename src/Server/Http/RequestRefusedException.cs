namespace Harborside.Server;

/// <summary>Refuses a request with a code that the game handles. The message appears only in the log of the game, never on its screen.</summary>
public sealed class RequestRefusedException(TavrinAPIResponseCode code, string message) : Exception(message)
{
    public TavrinAPIResponseCode Code => code;
}
