using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Makes a class of events known; nothing else has to name it. It also has a constructor that restores it from a
/// <see cref="StorageDictionary"/> and the <see cref="LiveOpsEventDependencies"/>.
/// </summary>
public interface ILiveOpsEventClass
{
    static abstract LiveOpsEventType Type { get; }
}

/// <summary>A class of events that servers can send.</summary>
public interface IServerEvent : ILiveOpsEventClass
{
    /// <summary>The "event_type" in a server's record.</summary>
    static abstract string ServerName { get; }

    /// <summary>Reads what only this kind has. Null when something is missing or wrong.</summary>
    static abstract LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies);
}
