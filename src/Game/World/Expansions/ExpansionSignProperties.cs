using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

[BalancePropertyClass("buySign", IsBaseKey = true)]
[BalancePropertyClass("expansionSign")]
public sealed class ExpansionSignProperties(IPropertyDictionary node) : GridTileProperties(node), IAutoPlacedGridTileProperties;
