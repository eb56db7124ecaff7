namespace Harborside.Game.Backend;

/// <summary>Where an ad is shown.</summary>
public enum AdType
{
    /// <summary>In a popup of its own.</summary>
    Interstitial = 0,

    /// <summary>In the list of more games.</summary>
    Banner = 1,

    /// <summary>On the title screen.</summary>
    Icon = 2,
}

/// <summary>An advertised game.</summary>
/// <param name="MaxViews">How often a day its interstitials are shown; 0 or less for any number.</param>
/// <param name="DownloadUrl">The page from which players can get the game.</param>
internal sealed record AdGame(long Id, long MaxViews, string Name, string AppId, string DownloadUrl);

/// <summary>An ad: a picture that advertises a game.</summary>
/// <param name="MaxViews">How often a day it is shown; 0 or less for any number.</param>
/// <param name="Asset">The address of the picture.</param>
/// <param name="File">The name of the picture's file on the disk.</param>
internal sealed record Ad(long Id, AdType Type, AdGame Game, float Weight, long MaxViews, string Asset, string File);

/// <summary>Ads that are preferred to all others for some days.</summary>
/// <param name="MaxViews">How often a day any of them is shown.</param>
internal sealed record AdCampaign(long Id, long MaxViews, DateTime Start, DateTime End, IReadOnlyList<Ad> Ads);
