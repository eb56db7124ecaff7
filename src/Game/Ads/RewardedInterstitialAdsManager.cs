namespace Harborside.Game.Ads;

/// <summary>A place for videos that start by themselves after a countdown and bring the player something.</summary>
public class RewardedInterstitialAdsManager : BaseAdsManager;
