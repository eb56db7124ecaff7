using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The name of a surface type, and the pictures for moving buildings on it.</summary>
/// <param name="Floor">The piece of ground that is lifted together with a building, two tiles wide.</param>
/// <param name="Hole">The hole that is left in the ground.</param>
public sealed record SurfaceTypeStyleSettings(ILocalizedString LocalizedName, Sprite Floor, Sprite Hole)
{
    /// <summary>Shows the ground in small views.</summary>
    public Sprite IconSprite => Floor;
}

public static class SurfaceTypeStyleSettingsAssetCollection
{
    private static readonly IReadOnlyList<SurfaceType> Single = EnumExtensions.GetAllBaseValues<SurfaceType>();

    private static readonly Dictionary<SurfaceType, SurfaceTypeStyleSettings> Assets = Single.ToDictionary(surface => surface, Create);

    /// <summary>The style of a surface type. If the value contains several types, that of the first.</summary>
    public static SurfaceTypeStyleSettings GetAsset(SurfaceType surfaceType) =>
        Assets[Single.First(surface => surfaceType.HasFlag(surface)) is var found and not SurfaceType.None ? found : SurfaceType.Grass];

    private static SurfaceTypeStyleSettings Create(SurfaceType surface)
    {
        var name = surface.ToString().ToLowerInvariant();
        return new(Localization.Key($"surfacetype_{name}"), Resources.Pictures[$"floor-{name}"], Resources.Pictures[$"hole-{name}"]);
    }
}
