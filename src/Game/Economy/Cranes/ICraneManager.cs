namespace Harborside.Game.Economy;

/// <summary>The cranes of the main islands, or of an event's. Every construction and upgrade occupies some.</summary>
public interface ICraneManager
{
    /// <summary>Whether the next build takes a crane that will expire.</summary>
    bool HasTemporaryCraneAvailable { get; }

    /// <param name="identifier">The building's.</param>
    /// <param name="finishTime">On the game clock.</param>
    void StartTracking(string identifier, double finishTime, int craneCount, bool isUsingTemporaryCrane);

    void FinishTracking(string identifier);

    /// <summary>Goes on at once when enough cranes are free. Otherwise the player is asked, and a hired crane has its price.</summary>
    /// <param name="onAvailable">Gets the price of the hire, still to be paid, or the invalid currency.</param>
    void CheckCraneAvailable(Action<Currency> onAvailable, Action? onCancel, int requiredCranes);
}
