using System.Text.Json.Nodes;

namespace Harborside.Server;

/// <summary>Tells the game what is on.</summary>
public sealed class EventService : IService
{
    public EventService(GameHost _)
    {
    }

    // The game posts to the bare address of the server.
    public IEnumerable<Route> Routes => [Route.ForAnyone("/", GetEvents)];

    private static object GetEvents(Request request) =>
        request.Path == "" ? new JsonObject { ["sales"] = EventCalendar.GetEvents(request.Now.UtcDateTime) } : Response.NotFound;
}
