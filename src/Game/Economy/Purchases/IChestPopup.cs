using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>A popup in which the player can get chests. After opening chests, the player returns there.</summary>
public interface IChestPopup
{
    PopupRequest ReopenRequest { get; }
}
