using System.Text;

namespace Harborside.Server;

/// <summary>What goes back over the wire when it is not one of the shared records.</summary>
public sealed record Response(int Status, string ContentType, ReadOnlyMemory<byte> Body)
{
    /// <summary>How many bytes may go back, unless they are a town or a file.</summary>
    public const int Largest = 256 << 10;

    /// <summary>How much longer than usual somebody may take to read it.</summary>
    public TimeSpan MoreTime { get; init; }

    public static Response Text(string text) => new(200, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes(text));

    public static Response Json(ReadOnlyMemory<byte> json) => new(200, "application/json", json);

    public static Response NotFound { get; } = new(404, "text/plain", default);

    /// <summary>Nobody waits as long as he takes.</summary>
    public static Response RequestTimeout { get; } = new(408, "text/plain", default);

    public static Response ContentTooLarge { get; } = new(413, "text/plain", default);

    /// <summary>He may come back later.</summary>
    public static Response TooManyRequests { get; } = new(429, "text/plain", default);

    public static Response InsufficientStorage { get; } = new(507, "text/plain", default);
}
