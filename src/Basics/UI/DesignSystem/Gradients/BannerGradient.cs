namespace Harborside.Game.UI;

/// <summary>The background of an announcement: a colour that fades out on both sides.</summary>
public sealed class BannerGradient() : BackgroundGradient(GradientDirection.LeftToRight)
{
    public void ApplyStyle(BannerGradientType type)
    {
        if (type is not BannerGradientType.None)
            ApplyStyle(BannerGradientAssetCollection.GetAsset(type));
    }

    public void ApplyStyle(BannerGradientSettings settings) => ApplyGradient(settings.Gradient);
}
