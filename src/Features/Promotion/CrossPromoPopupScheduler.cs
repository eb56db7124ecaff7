using System.Collections;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Promotion;

/// <summary>
/// Shows an ad for another game from time to time, but not during tutorials. Does nothing if the server has no ads.
/// </summary>
public sealed class CrossPromoPopupScheduler(StorageDictionary storage, Game game) : IGameFeature<CrossPromoPopupScheduler>
{
    private const string LastPromoPopupKey = "LastPromoPopupKey";
    private const float RetrySeconds = 60;

    private readonly CrossPromoProperties _properties = game.Properties.Get<CrossPromoProperties>();
    private readonly double _start = Application.Current.Clock.RealTime;
    private DateTime _lastPopup = storage.GetPastDateTime(LastPromoPopupKey, DateTime.MinValue);

    public static string StorageKey => "CrossPromo";

    private double TimeToNextPopup => _properties.TimeBetweenPopupSeconds - (AntiCheatDateTime.UtcNow - _lastPopup).TotalSeconds;

    private bool IsDue =>
        _properties.InterstitialAdsEnabled && game.XPLevel.Level >= _properties.MinimumLevel && TimeToNextPopup <= 0
        && !game.TutorialIntermediary.HasActiveTutorial && !game.PopupManager.IsPopupRequested<CrossPromoPopupRequest>()
        && !game.WorldMap.IsVisible && game.IslandsManager.CurrentIsland is not Island { IslandCinematic.IsShowingCinematic: true }
        && Application.Current.Clock.RealTime - _start >= _properties.TimeSinceLevelLoadSeconds;

    public static CrossPromoPopupScheduler Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        if (game.GameServer.CrossPromo != null)
            game.GameRoutineRunner.BeginRoutine(ShowAds());
    }

    public StorageDictionary Serialize()
    {
        storage.SetDateTime(LastPromoPopupKey, _lastPopup);
        return storage;
    }

    private IEnumerator ShowAds()
    {
        while (true)
        {
            if (IsDue && game.GameServer.CrossPromo?.Interstitial is { } ad)
                game.PopupManager.RequestSinglePopup(new CrossPromoPopupRequest(ad, onClosed: () => _lastPopup = AntiCheatDateTime.UtcNow));
            yield return new WaitRealSeconds(Math.Max(TimeToNextPopup, RetrySeconds));
        }
    }
}
