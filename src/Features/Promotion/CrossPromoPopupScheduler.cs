using System.Collections;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Promotion;

/// <summary>Shows another game now and then, in a quiet moment. Without a server that knows any, nothing runs.</summary>
public sealed class CrossPromoPopupScheduler(StorageDictionary storage, Core.Game game) : IGameFeature<CrossPromoPopupScheduler>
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
        && !game.WorldMap.IsVisible && game.IslandsManager.CurrentIsland is not Island { IslandCinematic.IsShowingCinematic: true }
        && Application.Current.Clock.RealTime - _start >= _properties.TimeSinceLevelLoadSeconds;

    public static CrossPromoPopupScheduler Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        if (game.GameServer.CrossPromo != null)
            game.GameRoutineRunner.BeginRoutine(ShowNowAndThen());
    }

    public StorageDictionary Serialize()
    {
        storage.SetDateTime(LastPromoPopupKey, _lastPopup);
        return storage;
    }

    private IEnumerator ShowNowAndThen()
    {
        while (true)
        {
            if (IsDue && game.GameServer.CrossPromo?.Interstitial != null)
                game.Get<InterruptionQueue>().Await(TryShow);
            yield return new WaitRealSeconds(Math.Max(TimeToNextPopup, RetrySeconds));
        }
    }

    // The one that there was may be gone by now.
    private bool TryShow()
    {
        if (!IsDue || game.GameServer.CrossPromo?.Interstitial is not { } ad)
            return false;
        game.PopupManager.RequestSinglePopup(new CrossPromoPopupRequest(ad, onClosed: () => _lastPopup = AntiCheatDateTime.UtcNow));
        return true;
    }
}
