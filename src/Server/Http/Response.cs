using System.Text;

namespace Harborside.Server;

/// <summary>An HTTP response. Handlers return it if the response isn't one of the records of the protocol.</summary>
public sealed record Response(int Status, string ContentType, ReadOnlyMemory<byte> Body)
{
    /// <summary>The maximum size of a response in bytes, except those with saves or files.</summary>
    public const int MaxBytes = 256 << 10;

    /// <summary>Extra time for sending the response, in addition to <see cref="ServerOptions.TransferTimeout"/>.</summary>
    public TimeSpan ExtraTime { get; init; }

    public static Response Text(string text) => new(200, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes(text));

    public static Response Json(ReadOnlyMemory<byte> json) => new(200, "application/json", json);

    public static Response NotFound { get; } = new(404, "text/plain", default);

    /// <summary>The request took longer than <see cref="ServerOptions.TransferTimeout"/> to arrive and to wait for its turn.</summary>
    public static Response RequestTimeout { get; } = new(408, "text/plain", default);

    public static Response ContentTooLarge { get; } = new(413, "text/plain", default);

    /// <summary>The caller has exceeded a rate limit and can try again later.</summary>
    public static Response TooManyRequests { get; } = new(429, "text/plain", default);

    public static Response InsufficientStorage { get; } = new(507, "text/plain", default);
}
