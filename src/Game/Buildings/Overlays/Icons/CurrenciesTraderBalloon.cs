using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows that the currency trader has an offer, and for how long.</summary>
public sealed class CurrenciesTraderBalloon : ButtonGridTileIcon
{
    private readonly DateTimeTimerView _timer;
    private readonly SceneObject _badge;

    public CurrenciesTraderBalloon(SceneObject root)
        : base(root, priority: 65)
    {
        GridTileIconAssetCollection.AddIcon(root, "refresh");
        var timer = GridTileIconAssetCollection.Put(root, Build.Timer(), 0.5f, 1.26f);
        _timer = timer.Object.Add(new DateTimeTimerView(timer.Words!) { UseShortTimeSpan = true });
        _badge = GridTileIconAssetCollection.Put(root, Build.Badge(), 0.1f, 0.8f).Object;
    }

    public void Initialize(Action? onClicked, DateTime endTime, bool showBadge)
    {
        Initialize(onClicked);
        _timer.StartTimer(endTime);
        _badge.IsActive = showBadge;
    }
}
