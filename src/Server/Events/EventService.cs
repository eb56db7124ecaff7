using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>Sends the current and upcoming events to games.</summary>
public sealed class EventService : IService
{
    public EventService(GameHost _)
    {
    }

    // The game sends this request to the server's address without a path.
    public IEnumerable<Route> Routes => [Route.ForAnyone("/", GetEvents)];

    private static object GetEvents(Request request) =>
        request.Path == "" ? new JsonObject { ["sales"] = EventCalendar.GetEvents(request.Now.UtcDateTime) } : Results.NotFound();
}
