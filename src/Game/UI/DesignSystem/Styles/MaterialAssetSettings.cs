namespace Harborside.Game.UI;

public sealed record MaterialAssetSettings(Material Material)
{
    /// <summary>Whether masks above cut off what is drawn with it.</summary>
    public bool IsMaskable => Material.IsMaskable;
}
