using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>
/// Chooses the moments for unrequested videos: after a new level and, from time to time, after a popup was closed or the island has
/// changed. None are shown for a while after a purchase.
/// </summary>
public sealed class InterstitialAdsTrigger(StorageDictionary storage, Game game) : IGameFeature<InterstitialAdsTrigger>
{
    private const string NextLevelKey = "NextLevelUpInterstitialLevel";
    private const string CooldownKey = "CooldownAfterIAPPurchased";

    private readonly InterstitialAdsProperties _properties = game.Properties.InterstitialAdsProperties;
    private readonly InterstitialAdsManager _ads = game.Ads.InterstitialAdsManager;
    private int _nextLevel = storage.Get(NextLevelKey, 1);
    private int _nextSecond = game.Properties.InterstitialAdsProperties.IngameIntervalSeconds;
    private DateTime _cooldownEnd = AntiCheatDateTime.LimitEnd(
        storage.GetDateTime(CooldownKey, DateTime.MinValue), game.Properties.InterstitialAdsProperties.CooldownAfterIapSeconds);

    public static string StorageKey => "InterstitialAdsTrigger";

    public bool IsReady => _ads.IsReady && _cooldownEnd < AntiCheatDateTime.UtcNow;

    public bool IsLevelUpInterstitialReady =>
        IsReady && game.GameState.TotalMinutesPlayed.Value >= _properties.LevelMinutesPlayed && game.XPLevel.Level >= _nextLevel;

    public bool InGameInterstitialReady =>
        IsReady && !game.PopupManager.IsShowingPopup && game.GameState.TotalMinutesPlayed.Value >= _properties.IngameMinutesPlayed
        && game.GameState.SecondsPlayedInThisSession >= _nextSecond;

    public static InterstitialAdsTrigger Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        game.PopupManager.PopupClosedEvent += (request, _) => OnPopupClosed(request);
        game.IslandsManager.IslandChangedEvent += _ => TryShowIngame();
    }

    /// <summary>Called when the player has made a purchase in the store.</summary>
    public void OnPurchased() => _cooldownEnd = AntiCheatDateTime.UtcNow.AddSeconds(_properties.CooldownAfterIapSeconds);

    public StorageDictionary Serialize()
    {
        storage.Set(NextLevelKey, _nextLevel);
        storage.SetDateTime(CooldownKey, _cooldownEnd);
        return storage;
    }

    private void OnPopupClosed(PopupRequest request)
    {
        if (request is LevelUpPopupRequest && IsLevelUpInterstitialReady && _ads.ShowAd())
            _nextLevel = game.XPLevel.Level + _properties.LevelAmount;
        else
            TryShowIngame();
    }

    private void TryShowIngame()
    {
        if (InGameInterstitialReady && _ads.ShowAd())
            _nextSecond = game.GameState.SecondsPlayedInThisSession + _properties.IngameIntervalSeconds;
    }
}
