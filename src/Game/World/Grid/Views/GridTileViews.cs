using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Creates the view for a class of grid tiles. Implementations are found by reflection.</summary>
public interface IGridTileViewTemplate<TTile> : IGridTileViewTemplate
    where TTile : IGridObject;

/// <inheritdoc cref="IGridTileViewTemplate{TTile}"/>
public interface IGridTileViewTemplate
{
    static abstract GridTileView Create(IGridObject tile, IsometricGridView grid);
}

/// <summary>
/// Creates the view of a tile, depending on the tile's class. Tiles of classes without a template are shown as a simple picture.
/// </summary>
public static class GridTileViews
{
    private static readonly Dictionary<Type, Func<IGridObject, IsometricGridView, GridTileView>> Templates = FindAll();

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) =>
        Templates.TryGetValue(tile.GetType(), out var create) ? create(tile, grid) : new GridTileView(tile, grid, tile.Properties.ViewAssetName);

    private static Dictionary<Type, Func<IGridObject, IsometricGridView, GridTileView>> FindAll() => new(
        from type in TypeDiscovery.FindTypes(typeof(IGridTileViewTemplate))
        let create = TypeDiscovery.GetMethod<Func<IGridObject, IsometricGridView, GridTileView>>(type, nameof(IGridTileViewTemplate.Create))
        from shown in type.GetInterfaces().Except(type.BaseType!.GetInterfaces())
        where shown.IsGenericType && shown.GetGenericTypeDefinition() == typeof(IGridTileViewTemplate<>)
        select KeyValuePair.Create(shown.GenericTypeArguments[0], create));
}
