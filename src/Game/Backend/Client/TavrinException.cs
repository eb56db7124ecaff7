using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>An error of the backend. It is logged when it is created, unless the connection or the player can have caused it.</summary>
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
    }

    public TavrinErrorResponse Error { get; }

    /// <summary>Logs an error that the caller handles.</summary>
    public static TavrinException Create(TavrinErrorResponse error) => new(error);

    public override string ToString() => Message;
}
