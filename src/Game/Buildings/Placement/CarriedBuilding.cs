using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>What the player has in his hand again as soon as he can place it.</summary>
/// <param name="Land">What he went to buy for it. Without it he has put the building away.</param>
/// <param name="Place">Where a street shall lead, because it is to stand there.</param>
public sealed record CarriedBuilding(BuildingBuilderRequest Request, IExpansionBlock? Land = null, GridArea? Place = null);
