using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>A popup in which chests can be won. Whoever has opened them is led back there.</summary>
public interface IChestPlace
{
    PopupRequest WayBack { get; }
}
