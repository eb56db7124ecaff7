using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>The camera tour that is shown on the first visit to an island.</summary>
public sealed class IslandCinematic(StorageDictionary storage) : IStorable
{
    private const string HasShownCinematicKey = "HasShownCinematic";

    public event Action? ShowCinematicEvent;

    /// <summary>Whether the tour has been played to its end.</summary>
    public bool HasShownCinematic { get; private set; } = storage.Get(HasShownCinematicKey, false);

    public bool IsShowingCinematic { get; private set; }

    /// <param name="forceShow">Whether to show the tour even if the player has already seen it.</param>
    public void TryShowCinematic(bool forceShow)
    {
        if (IsShowingCinematic || (HasShownCinematic && !forceShow))
            return;
        IsShowingCinematic = true;
        ShowCinematicEvent?.Invoke();
    }

    public void StopCinematic()
    {
        if (!IsShowingCinematic)
            return;
        HasShownCinematic = true;
        IsShowingCinematic = false;
    }

    public StorageDictionary Serialize()
    {
        storage.Set(HasShownCinematicKey, HasShownCinematic);
        return storage;
    }
}
