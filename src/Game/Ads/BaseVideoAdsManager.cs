namespace Harborside.Game.Ads;

/// <summary>A place for videos that bring the player something.</summary>
public class BaseVideoAdsManager : BaseAdsManager;
