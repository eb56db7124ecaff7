using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>A popup in which chests can be had. Whoever has opened them is led back there.</summary>
public interface IChestPopup
{
    PopupRequest WayBack { get; }
}
