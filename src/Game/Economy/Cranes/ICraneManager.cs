namespace Harborside.Game.Economy;

/// <summary>The cranes of the main islands, or of an event island. Every construction and upgrade occupies some of them.</summary>
public interface ICraneManager
{
    /// <summary>Events can replace the picture of their cranes.</summary>
    Sprite CranePicture => Resources.Pictures["icon-crane"];

    /// <summary>Whether a temporary crane is free for the next construction or upgrade.</summary>
    bool HasTemporaryCraneAvailable { get; }

    /// <param name="identifier">The identifier of the building.</param>
    /// <param name="finishTime">On the game clock.</param>
    void StartTracking(string identifier, double finishTime, int craneCount, bool isUsingTemporaryCrane);

    void FinishTracking(string identifier);

    /// <summary>Continues at once if enough cranes are free. Otherwise a popup offers to hire or buy cranes.</summary>
    /// <param name="onAvailable">Receives the price of the hired cranes, which the caller has to collect, or the invalid currency.</param>
    void CheckCraneAvailable(Action<Currency> onAvailable, Action? onCancel, int requiredCranes);
}
