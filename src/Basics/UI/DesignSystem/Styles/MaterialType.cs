namespace Harborside.Game.UI;

/// <summary>The materials for pictures; see <see cref="MaterialAssetCollection"/>.</summary>
public enum MaterialType
{
    None = -1,
    UI_Transparent = 0,
    UI_Clip = 1,
    UI_ClipGreyscale = 2,
    Sprite_Transparent = 3,
    Sprite_GreyScale = 4,
    Sprite_AddColor = 5,
    Sprite_GreyscaleTint = 6,
    UI_TransparentGreyscale = 7,
    Sprite_TransparentColorable = 8,
}
