using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Where parts of the HUD stand together. The middle belongs to the town.</summary>
public enum HUDCorner
{
    /// <summary>Top left: what the player has.</summary>
    Wealth,

    /// <summary>Between the two: the name of a place where the player doesn't stay.</summary>
    Title,

    /// <summary>Top right: how the city does.</summary>
    City,

    /// <summary>Down the left side: quests, events, offers.</summary>
    Offers,

    /// <summary>Down the right side: small switches that fold up.</summary>
    Tools,

    /// <summary>Bottom left: building and travelling.</summary>
    Building,

    /// <summary>Bottom right: side jobs.</summary>
    SideJobs,
}

/// <param name="Order">The lowest stands nearest to the edge where its corner begins.</param>
/// <param name="Region">By this name it can be hidden.</param>
public readonly record struct HUDPlacement(HUDCorner Corner, int Order, HUDRegionType Region);

/// <summary>Makes a part of the HUD known: a component whose constructor may take the <see cref="GameStage"/>. Nothing else is needed.</summary>
public interface IHUDPart
{
    static abstract HUDPlacement Place { get; }
}
