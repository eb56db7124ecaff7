namespace Harborside.Game.UI;

/// <summary>The materials of the game. They are shared, because meshes with different materials can't be drawn in one batch.</summary>
public sealed class MaterialAssetCollection : AssetCollection<MaterialAssetCollection, MaterialType, MaterialAssetSettings>
{
    private static readonly Material Greyscale = new(Shader.Greyscale);

    private static readonly Dictionary<MaterialType, MaterialAssetSettings> Materials = new()
    {
        [MaterialType.UI_Transparent] = new(new Material(Shader.Plain) { IsMaskable = false }),
        [MaterialType.UI_Clip] = new(Material.Plain),
        [MaterialType.UI_ClipGreyscale] = new(Greyscale),
        [MaterialType.UI_TransparentGreyscale] = new(new Material(Shader.Greyscale) { IsMaskable = false }),
        [MaterialType.Sprite_Transparent] = new(Material.Plain),
        [MaterialType.Sprite_GreyScale] = new(Greyscale),
        [MaterialType.Sprite_AddColor] = new(new Material(Shader.Light)),
        [MaterialType.Sprite_GreyscaleTint] = new(new Material(Shader.GreyscaleTint)),
        [MaterialType.Sprite_TransparentColorable] = new(new ColorScheme().Material),
    };

    protected override MaterialAssetSettings? FindAsset(MaterialType type) => Materials.GetValueOrDefault(type);
}
