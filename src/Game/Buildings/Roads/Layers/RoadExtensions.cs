using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.Buildings;

/// <summary>Extension methods for the layers of a road tile. A tile has at most two.</summary>
public static class RoadExtensions
{
    public static RoadType CombineRoadTypes(this IReadOnlyList<RoadLayer> layers)
    {
        var all = RoadType.None;
        for (var index = 0; index < layers.Count; index++)
            all |= layers[index].RoadType;
        return all;
    }

    public static List<RoadLayer> Copy(this IReadOnlyList<RoadLayer> layers)
    {
        var copies = new List<RoadLayer>(layers.Count);
        for (var index = 0; index < layers.Count; index++)
            copies.Add(layers[index].Copy());
        return copies;
    }

    public static bool TryGetLayer(this IReadOnlyList<RoadLayer> layers, RoadType roadType, [NotNullWhen(true)] out RoadLayer? layer)
    {
        layer = null;
        for (var index = 0; index < layers.Count && layer == null; index++)
            layer = layers[index].RoadType == roadType ? layers[index] : null;
        return layer != null;
    }

    /// <summary>Finds the layer that connects to roads of this type.</summary>
    public static bool TryGetConnectingLayer(
        this IReadOnlyList<RoadLayer> layers, RoadType connectingRoadType, [NotNullWhen(true)] out RoadLayer? layer)
    {
        layer = null;
        for (var index = 0; index < layers.Count && layer == null; index++)
            layer = layers[index].RoadTypeData.ConnectingRoadType == connectingRoadType ? layers[index] : null;
        return layer != null;
    }

    /// <summary>Whether both lists have the same types in the same order, with the same directions of traffic.</summary>
    public static bool HasEqualLayers(this IReadOnlyList<RoadLayer> layers, IReadOnlyList<RoadLayer> others)
    {
        if (layers.Count != others.Count)
            return false;
        for (var index = 0; index < layers.Count; index++)
        {
            if (layers[index].RoadType != others[index].RoadType || layers[index].MoveDirection != others[index].MoveDirection)
                return false;
        }
        return true;
    }
}
