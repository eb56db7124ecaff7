namespace Harborside.Server;

/// <summary>Who may call a route.</summary>
public enum Access
{
    /// <summary>Players who are signed in.</summary>
    Player,

    /// <summary>Players who are signed in and are administrators.</summary>
    Administrator,

    /// <summary>The game, also when no player is signed in.</summary>
    Game,

    /// <summary>Every program, such as a browser.</summary>
    Anyone,
}

/// <summary>
/// A kind of request that the server handles. A path that ends with a slash also matches everything below it. The handler returns a record
/// of the protocol or a <see cref="Response"/>, and refuses requests with a <see cref="RequestRefusedException"/>.
/// </summary>
public sealed record Route(string Path, Func<Request, object> Handle)
{
    private const string GamePath = "/api/harborside/";
    private const int DefaultBodyBytes = 32 << 10, LargeBodyBytes = 64 << 10;

    public Access Access { get; private init; }

    /// <summary>Whether the handler receives the body as bytes instead of a form.</summary>
    public bool TakesBytes { get; init; }

    /// <summary>The maximum size of the body, in bytes.</summary>
    public int MaxBodyBytes { get; init; } = DefaultBodyBytes;

    /// <summary>Limits concurrent requests that need much time or memory. Null if there is no need for that.</summary>
    public ConcurrencyLimiter? Limiter { get; init; }

    /// <summary>Whether the response contains a save. Concurrent responses of this kind are limited, because saves are large.</summary>
    public bool ReturnsSaves { get; init; }

    /// <summary>Whether the response is a public file, such as an asset pack. Sending it can take longer on a slow connection.</summary>
    public bool ReturnsFiles { get; init; }

    /// <summary>Whether the route can still write when the disk is nearly full. Players need such routes to sign in and load their saves.</summary>
    public bool WorksOnFullDisk { get; init; }

    /// <summary>Whether requests can be so large that they are refused when the disk is nearly full.</summary>
    public bool NeedsDiskSpace => MaxBodyBytes > DefaultBodyBytes;

    /// <summary>Whether requests can be so large that they are buffered on the disk while they are received.</summary>
    public bool TakesLargeBodies => MaxBodyBytes > LargeBodyBytes;

    /// <summary>Creates a route for players who are signed in.</summary>
    public static Route ForPlayer(string path, Func<Request, object> handle) => new(GamePath + path, handle);

    /// <summary>Creates a route for administrators.</summary>
    public static Route ForAdministrator(string path, Func<Request, object> handle) => new(GamePath + path, handle) { Access = Access.Administrator };

    /// <summary>Creates a route that the game uses without a session, such as signing in.</summary>
    public static Route ForGame(string path, Func<Request, object> handle) => new(GamePath + path, handle) { Access = Access.Game };

    /// <summary>Creates a public route. Unlike the others, its path isn't below the address of the game's API.</summary>
    public static Route ForAnyone(string path, Func<Request, object> handle) => new(path, handle) { Access = Access.Anyone };
}
