namespace Harborside.Server;

/// <summary>Who may call a route.</summary>
public enum Access
{
    /// <summary>Whoever brings the session of an account.</summary>
    Player,

    /// <summary>A player who runs the server with others.</summary>
    Administrator,

    /// <summary>The game, also when nobody is signed in.</summary>
    Game,

    /// <summary>Everybody, with any program.</summary>
    Anyone,
}

/// <summary>
/// One thing that the server can be asked. A path that ends in a slash answers for everything below it. The handler gives one of the
/// shared records or an <see cref="Response"/>, and refuses with a <see cref="RequestRefusedException"/>.
/// </summary>
public sealed record Route(string Path, Func<Request, object> Handle)
{
    private const string GamePath = "/api/harborside/";
    private const int UsualBody = 32 << 10, LargeBody = 64 << 10;

    public Access Access { get; private init; }

    /// <summary>Whether the body is no form.</summary>
    public bool TakesBytes { get; init; }

    /// <summary>How long a request may be; most are a few words.</summary>
    public int LongestBody { get; init; } = UsualBody;

    /// <summary>Where requests queue that cost much time or memory; null when there is no need.</summary>
    public ConcurrencyLimiter? Limiter { get; init; }

    /// <summary>Whether it gives towns, which are too large to have many of them under way.</summary>
    public bool ReturnsSaves { get; init; }

    /// <summary>Whether it gives files that are there for everybody. A slow line gets more time for them.</summary>
    public bool GivesFiles { get; init; }

    /// <summary>Whether it goes on when the disk is so full that nothing else is written: so that players can sign in and get their towns.</summary>
    public bool WorksOnFullDisk { get; init; }

    /// <summary>Whether it keeps more than a few words.</summary>
    public bool NeedsRoom => LongestBody > UsualBody;

    /// <summary>Whether its requests are too large to wait for them with all of it in memory.</summary>
    public bool TakesLargeBodies => LongestBody > LargeBody;

    /// <summary>A call of a signed-in player.</summary>
    public static Route ForPlayer(string path, Func<Request, object> handle) => new(GamePath + path, handle);

    /// <summary>A call that is refused to all other players.</summary>
    public static Route ForAdministrator(string path, Func<Request, object> handle) => new(GamePath + path, handle) { Access = Access.Administrator };

    /// <summary>A call without a session, such as the one that begins it.</summary>
    public static Route ForGame(string path, Func<Request, object> handle) => new(GamePath + path, handle) { Access = Access.Game };

    /// <summary>A page with an address of its own.</summary>
    public static Route ForAnyone(string path, Func<Request, object> handle) => new(path, handle) { Access = Access.Anyone };
}
