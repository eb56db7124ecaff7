using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Registers a class of events, which is found by reflection. The class also needs a constructor that restores an event from a <see
/// cref="StorageDictionary"/> and the <see cref="LiveOpsEventDependencies"/>.
/// </summary>
public interface ILiveOpsEventClass
{
    static abstract LiveOpsEventType Type { get; }
}

/// <summary>A class of events that servers can send.</summary>
public interface IServerEvent : ILiveOpsEventClass
{
    /// <summary>The value of "event_type" in the JSON of the server.</summary>
    static abstract string ServerName { get; }

    /// <summary>Creates an event from the JSON of the server. Returns null if a value is missing or invalid.</summary>
    static abstract LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies);
}
