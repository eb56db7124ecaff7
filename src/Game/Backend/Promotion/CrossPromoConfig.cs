namespace Harborside.Game.Backend;

/// <summary>Which ads for other games a game shows.</summary>
/// <param name="AppId">The id of the game itself, which isn't advertised.</param>
/// <param name="UseSmallAssets">Whether the small picture of an ad is used if it has one.</param>
public sealed record CrossPromoConfig(
    string AppId, bool EnableInterstitials = true, bool EnableBanners = true, bool EnableIcons = true, bool UseSmallAssets = false)
{
    /// <summary>The id as reports and addresses contain it.</summary>
    public string SanitizedAppId { get; } = string.Concat(AppId.Where(static letter =>
        char.IsAsciiLetterOrDigit(letter) || char.IsWhiteSpace(letter) || letter is '-' or '.'));
}
