namespace Harborside.Game.Ads;

/// <summary>The kind of an ad.</summary>
public enum AdType
{
    /// <summary>Has a reward, and only starts if the player asks for it.</summary>
    Video = 0,

    /// <summary>Has no reward, and starts without being asked for.</summary>
    Interstitial = 1,

    /// <summary>Has a reward, and starts after a countdown.</summary>
    RewardedInterstitial = 2,

    /// <summary>Starts when the player returns to the game.</summary>
    AppOpen = 3,
}
