namespace Harborside.Game.UI;

public sealed record MaterialAssetSettings(Material Material)
{
    /// <summary>Whether masks of parent objects apply to graphics with this material.</summary>
    public bool IsMaskable => Material.IsMaskable;
}
