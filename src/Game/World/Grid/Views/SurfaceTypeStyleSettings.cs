using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>How a kind of ground is called and looks.</summary>
/// <param name="Floor">The piece of ground that is lifted with what stands on it, two tiles wide.</param>
/// <param name="Hole">What it leaves behind.</param>
public sealed record SurfaceTypeStyleSettings(ILocalizedString LocalizedName, Sprite Floor, Sprite Hole);

public static class SurfaceTypeStyleSettingsAssetCollection
{
    private static readonly IReadOnlyList<SurfaceType> Single = EnumExtensions.GetAllBaseValues<SurfaceType>();

    private static readonly Dictionary<SurfaceType, SurfaceTypeStyleSettings> Assets = Single.ToDictionary(surface => surface, Create);

    /// <summary>The style of a surface; of several it is the first.</summary>
    public static SurfaceTypeStyleSettings GetAsset(SurfaceType surfaceType) =>
        Assets[Single.First(surface => surfaceType.HasFlag(surface)) is var found and not SurfaceType.None ? found : SurfaceType.Grass];

    private static SurfaceTypeStyleSettings Create(SurfaceType surface)
    {
        var name = surface.ToString().ToLowerInvariant();
        return new(Localization.Key($"surfacetype_{name}"), Resources.Pictures[$"floor-{name}"], Resources.Pictures[$"hole-{name}"]);
    }
}
