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
    private const float SecondsBetweenAds = 60, SecondsBetweenChecks = 5, MinSecondsInTown = 60;

    private readonly CrossPromoProperties _properties = game.Properties.CrossPromoProperties;
    private DateTime _lastPopup = storage.GetPastDateTime(LastPromoPopupKey, DateTime.MinValue);
    private double _townOpened = double.PositiveInfinity;

    public static string StorageKey => "CrossPromo";

    /// <summary>Raised with <see cref="CrossPromoAd"/> whenever it has been requested or shown.</summary>
    public event Action<CrossPromoAd?>? CrossPromoAdChangedEvent;

    /// <summary>The ad that is shown next.</summary>
    public CrossPromoAd? CrossPromoAd { get; private set; }

    /// <summary>The minimum time until the next ad, in seconds; negative if it is due.</summary>
    public double TimeToNextPopup => _properties.TimeBetweenPopupSeconds - (AntiCheatDateTime.UtcNow - _lastPopup).TotalSeconds;

    public bool CanShowPopup =>
        CrossPromoAd != null && _properties.InterstitialAdsEnabled && game.XPLevel.Level >= _properties.MinimumLevel && TimeToNextPopup <= 0
        && !game.TutorialIntermediary.HasActiveTutorial && !game.WorldMap.IsVisible
        && game.IslandsManager.CurrentIsland is not Island { IslandCinematic.IsShowingCinematic: true }
        && Application.Current.Clock.RealTime - _townOpened >= Math.Max(MinSecondsInTown, _properties.TimeSinceLevelLoadSeconds);

    public static CrossPromoPopupScheduler Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        if (game.GameServer.CrossPromo != null)
            game.GameRoutineRunner.BeginRoutine(ShowAds());
    }

    /// <summary>Called whenever the town appears. On the title screen, ads would be out of place.</summary>
    public void OnTownOpened() => _townOpened = Application.Current.Clock.RealTime;

    public StorageDictionary Serialize()
    {
        storage.SetDateTime(LastPromoPopupKey, _lastPopup);
        return storage;
    }

    /// <summary>Chooses an ad, unless one is waiting to be shown.</summary>
    public void TryGetCrossPromoAd()
    {
        CrossPromoAd ??= game.GameServer.CrossPromo?.Interstitial;
        CrossPromoAdChangedEvent?.Invoke(CrossPromoAd);
    }

    public void ShowCrossPromo()
    {
        if (CanShowPopup)
            game.PopupManager.RequestSinglePopup(new CrossPromoPopupRequest(CrossPromoAd!, ShowedPromo));
    }

    /// <summary>Called when the popup has been closed. The next ad follows after the interval.</summary>
    public void ShowedPromo()
    {
        _lastPopup = AntiCheatDateTime.UtcNow;
        Release();
        CrossPromoAdChangedEvent?.Invoke(null);
    }

    public void Release()
    {
        CrossPromoAd?.Release();
        CrossPromoAd = null;
    }

    private IEnumerator ShowAds()
    {
        while (true)
        {
            while (CrossPromoAd == null)
            {
                yield return new WaitRealSeconds(SecondsBetweenAds);
                TryGetCrossPromoAd();
            }
            while (!CanShowPopup)
                yield return new WaitRealSeconds(Math.Max(TimeToNextPopup, SecondsBetweenChecks));
            ShowCrossPromo();
            yield return new WaitUntil(() => CrossPromoAd == null);
        }
    }
}
