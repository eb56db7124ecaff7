namespace Harborside.Server;

/// <summary>Who may call a route.</summary>
public enum Access
{
    /// <summary>Players who are signed in.</summary>
    Player,

    /// <summary>Players who are signed in and are administrators.</summary>
    Administrator,

    /// <summary>Everybody, also when no player is signed in.</summary>
    Anyone,
}

/// <summary>
/// A kind of request that the server handles. A path that ends with a slash also matches everything below it. The handler returns a record
/// of the protocol or an <see cref="Microsoft.AspNetCore.Http.IResult"/>, and refuses requests with a <see cref="RequestRefusedException"/>.
/// </summary>
public sealed record Route(string Path, Func<Request, object> Handle)
{
    private const string ApiPath = "/api/harborside/";

    public Access Access { get; private init; }

    /// <summary>The maximum size of the body, in bytes.</summary>
    public int MaxBodyBytes { get; init; } = 64 << 10;

    /// <summary>Whether the route checks a password or a code. Each address can call these routes only a few times a minute.</summary>
    public bool ChecksSecret { get; init; }

    /// <summary>Creates a route for players who are signed in. Each of its requests is a transaction.</summary>
    public static Route ForPlayer(string path, Func<Request, object> handle) => new(ApiPath + path, handle);

    /// <summary>Creates a route for administrators. Each of its requests is a transaction.</summary>
    public static Route ForAdministrator(string path, Func<Request, object> handle) => new(ApiPath + path, handle) { Access = Access.Administrator };

    /// <summary>Creates a route that the game uses without a session, such as signing in.</summary>
    public static Route ForGame(string path, Func<Request, object> handle) => new(ApiPath + path, handle) { Access = Access.Anyone };

    /// <summary>Creates a public route. Unlike the others, its path isn't below the address of the game's API.</summary>
    public static Route ForAnyone(string path, Func<Request, object> handle) => new(path, handle) { Access = Access.Anyone };
}
