using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>The areas of the screen in which parts of the HUD are placed. The centre stays free for the town.</summary>
public enum HUDCorner
{
    /// <summary>Top left: the player's level and balances.</summary>
    Wealth,

    /// <summary>Top centre: the name of a place that the player only visits.</summary>
    Title,

    /// <summary>Top right: the state of the town.</summary>
    City,

    /// <summary>Along the left side: quests, events and offers.</summary>
    Offers,

    /// <summary>Along the right side: small toggles that can be folded up.</summary>
    Tools,

    /// <summary>Bottom left: building, and travelling to other islands.</summary>
    Building,

    /// <summary>Bottom right: the warehouse, the wheel of fortune and key deals.</summary>
    SideJobs,
}

/// <param name="Order">Lower values are closer to the edge where the area begins.</param>
/// <param name="Region">The region with which the part can be hidden.</param>
public readonly record struct HUDPlacement(HUDCorner Corner, int Order, HUDRegionType Region);

/// <summary>
/// A part of the HUD. Implementations are components, and are found by reflection. Their constructors may take the <see cref="GameStage"/>.
/// </summary>
public interface IHUDPart
{
    static abstract HUDPlacement Place { get; }
}
