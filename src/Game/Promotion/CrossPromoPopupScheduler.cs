using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Promotion;

/// <summary>Shows another game now and then, in a quiet moment. Without a server that knows any, nothing runs.</summary>
public sealed class CrossPromoPopupScheduler(StorageDictionary storage, Core.Game game) : IGameFeature<CrossPromoPopupScheduler>
{
    private const string LastPromoPopupKey = "LastPromoPopupKey";
    private const float LeastWait = 5, RetrySeconds = 60;

    private readonly CrossPromoProperties _properties = game.Properties.Get<CrossPromoProperties>();
    private readonly double _start = Application.Current.Clock.RealTime;
    private DateTime _lastPopup = storage.GetDateTime(LastPromoPopupKey, DateTime.MinValue);

    public static string StorageKey => "CrossPromo";

    private double TimeToNextPopup => _properties.TimeBetweenPopupSeconds - (AntiCheatDateTime.UtcNow - _lastPopup).TotalSeconds;

    private bool CanShowPopup =>
        _properties.InterstitialAdsEnabled && !game.WorldMap.IsVisible && game.XPLevel.Level >= _properties.MinimumLevel
        && TimeToNextPopup <= 0 && Application.Current.Clock.RealTime - _start >= _properties.TimeSinceLevelLoadSeconds
        && !game.TutorialIntermediary.HasActiveTutorial && !game.PopupManager.IsShowingPopup
        && game.IslandsManager.CurrentIsland is not Island { IslandCinematic.IsShowingCinematic: true };

    public static CrossPromoPopupScheduler Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        if (game.GameServer.CrossPromo is { } promotion)
            game.GameRoutineRunner.BeginRoutine(ShowNowAndThen(promotion));
    }

    public StorageDictionary Serialize()
    {
        storage.SetDateTime(LastPromoPopupKey, _lastPopup);
        return storage;
    }

    private IEnumerator ShowNowAndThen(CrossPromo promotion)
    {
        while (true)
        {
            while (!CanShowPopup)
                yield return new WaitRealSeconds(Math.Max(TimeToNextPopup, LeastWait));
            if (promotion.Interstitial is { } ad)
            {
                game.PopupManager.RequestSinglePopup(new CrossPromoPopupRequest(ad));
                _lastPopup = AntiCheatDateTime.UtcNow;
            }
            else
            {
                yield return new WaitRealSeconds(RetrySeconds);
            }
        }
    }
}
