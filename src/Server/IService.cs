namespace Harborside.Server;

/// <summary>
/// One subject of the server, in a folder of its own. The class is all it takes: it is found by itself, and made with the
/// <see cref="GameHost"/> when the server starts.
/// </summary>
public interface IService
{
    /// <summary>Everything that can be asked of it.</summary>
    IEnumerable<Route> Routes { get; }
}
