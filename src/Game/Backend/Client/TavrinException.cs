using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>
/// An error of the backend. It is logged when it is created: only as a warning if the connection has failed, and not at all after a time-out
/// or if the server has refused something for an ordinary reason, such as a wrong password.
/// </summary>
public sealed class TavrinException : Exception
{
    public TavrinException(string message)
        : this(new TavrinErrorResponse(TavrinAPIResponseCode.Unknown, message))
    {
    }

    public TavrinException(TavrinErrorResponse error)
        : base($"[QVB-TAVRIN] Encountered backend error:\nCode: {error.ErrorCode}\nMessage: {error.ErrorMessage}")
    {
        Error = error;
        if (!error.IsExpected())
            Log.Error(Message);
        else if (error.ErrorCode is TavrinAPIResponseCode.Unknown or TavrinAPIResponseCode.BadRequest)
            Log.Warning(Message);
    }

    public TavrinErrorResponse Error { get; }

    /// <summary>Logs an error that the caller handles.</summary>
    public static TavrinException Create(TavrinErrorResponse error) => new(error);

    public override string ToString() => Message;
}
