using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.World;

/// <summary>Builds the view of one class of tiles. Nothing else makes a view known.</summary>
public interface IGridTileViewTemplate<TTile> : IGridTileViewTemplate
    where TTile : IGridObject;

/// <inheritdoc cref="IGridTileViewTemplate{TTile}"/>
public interface IGridTileViewTemplate
{
    /// <summary>The view isn't bound to the tile yet.</summary>
    static abstract GridTileView Create(IGridObject tile);
}

/// <summary>Finds the view of a tile by its class. What has none is just a picture.</summary>
public static class GridTileViews
{
    private static readonly Dictionary<Type, Func<IGridObject, GridTileView>> Templates = FindAll();

    public static GridTileView Create(IGridObject tile) =>
        Templates.TryGetValue(tile.GetType(), out var create)
            ? create(tile)
            : CreatePicture(tile.Properties.ViewAssetName, pictures => new GridTileView { RendererGroup = pictures });

    /// <summary>A view that consists of a picture, which can be tapped; an empty one where the picture is missing.</summary>
    public static GridTileView CreatePicture(string name, Func<GridObjectRendererGroup?, GridTileView> create)
    {
        var root = new SceneObject(name);
        return root.Add(create(Resources.Pictures.Contains(name) ? GridObjectRendererGroup.CreateTappable(root, name) : null));
    }

    private static Dictionary<Type, Func<IGridObject, GridTileView>> FindAll() => new(
        from type in FoundClasses.With(typeof(IGridTileViewTemplate))
        let create = FoundClasses.GetMethod<Func<IGridObject, GridTileView>>(type, nameof(IGridTileViewTemplate.Create))
        from shown in type.GetInterfaces().Except(type.BaseType!.GetInterfaces())
        where shown.IsGenericType && shown.GetGenericTypeDefinition() == typeof(IGridTileViewTemplate<>)
        select KeyValuePair.Create(shown.GenericTypeArguments[0], create));
}
