using Harborside.Game.Backend;

namespace Harborside.Game.Ads;

public enum AdType
{
    /// <summary>The player asks for it and gets something.</summary>
    Video = 0,

    /// <summary>Comes between two things that the player does.</summary>
    Interstitial = 1,

    /// <summary>Starts by itself after a countdown and brings something.</summary>
    RewardedInterstitial = 2,

    /// <summary>Greets who comes back.</summary>
    AppOpen = 3,
}
