namespace Harborside.Game.UI;

/// <summary>The ground of a line that is announced: its colour fades out to both sides.</summary>
public sealed class BannerGradient() : BackgroundGradient(GradientDirection.LeftToRight)
{
    public void ApplyStyle(BannerGradientType type)
    {
        if (type is not BannerGradientType.None)
            ApplyGradient(BannerGradientAssetCollection.GetAsset(type));
    }
}
