namespace Harborside.Server;

/// <summary>
/// A service of the server, such as accounts or leaderboards. All classes that implement this interface are found by reflection, and
/// created with the <see cref="GameHost"/> as their argument when the server starts.
/// </summary>
public interface IService
{
    /// <summary>The requests that this service handles.</summary>
    IEnumerable<Route> Routes { get; }
}
