using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The name and pictures of a surface type.</summary>
/// <param name="Icon">Stands for the surface in small views.</param>
/// <param name="Floor">The piece of ground that is lifted together with a building, two tiles wide.</param>
/// <param name="Hole">The hole that is left in the ground.</param>
public sealed record SurfaceTypeStyleSettings(ILocalizedString LocalizedName, Sprite Icon, Sprite Floor, Sprite Hole);

public static class SurfaceTypeStyleSettingsAssetCollection
{
    private static readonly IReadOnlyList<SurfaceType> Single = EnumExtensions.GetAllBaseValues<SurfaceType>();

    private static readonly Dictionary<SurfaceType, SurfaceTypeStyleSettings> Assets = Single.ToDictionary(surface => surface, Create);

    /// <summary>The style of a surface type. If the value contains several types, that of the first.</summary>
    public static SurfaceTypeStyleSettings GetAsset(SurfaceType surfaceType) =>
        Assets[Single.First(surface => surfaceType.HasFlag(surface)) is var found and not SurfaceType.None ? found : SurfaceType.Grass];

    public static SurfaceTypeStyleSettings GetAsset(IGridTileProperties properties) => GetAsset(properties.SurfaceType);

    private static SurfaceTypeStyleSettings Create(SurfaceType surface)
    {
        var name = surface.ToString().ToLowerInvariant();
        return new(
            Localization.Key($"surfacetype_{name}"), Resources.Pictures[$"icon-{name}"], Resources.Pictures[$"floor-{name}"],
            Resources.Pictures[$"hole-{name}"]);
    }
}
