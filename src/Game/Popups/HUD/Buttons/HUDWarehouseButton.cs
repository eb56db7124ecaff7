using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Opens the warehouse. The badge counts the buildings in it; new ones count when their flying picture arrives, and their name is shown for
/// a moment.
/// </summary>
public sealed class HUDWarehouseButton : HUDButton, IHUDPart
{
    private const float SecondsToRead = 5;

    // News that was visible for this time isn't repeated after a popup or a tutorial.
    private const float SecondsToNotice = 2;

    private readonly BuildingWarehouseManager _buildingWarehouseManager;
    private readonly TutorialIntermediary _tutorials;
    private readonly NumberTweener _numberTweener;
    private readonly QVBText _news = Build.Strong().White();
    private readonly Tweener _newsTweener;
    private decimal _currentValue;
    private decimal _endValue;
    private bool _hasNews;
    private bool _isFirstTime;

    public HUDWarehouseButton(GameStage stage)
        : base("warehouse", caption: "hud_warehouse")
    {
        (_buildingWarehouseManager, _tutorials) = (stage.Game.BuildingWarehouseManager, stage.Game.TutorialIntermediary);
        _numberTweener = Button.Object.Add(new NumberTweener());
        _endValue = _buildingWarehouseManager.AllBuildingsCount;
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        var target = CurrencyAnimationTarget.Create(Button, Button);
        target.FlyingCurrencyFinishedPlayingEvent += data =>
        {
            Count(data.Value);
            if (data is FlyingBuildingData { Amount: > 0 } arrival)
                Announce(arrival.BuildingProperties);
        };
        stage.HUD.FlyingPictureTargets.BuildingTargets[BuildingSource.Warehouse] = target;
        Show(_endValue);

        var news = Build.Framed(Surfaces.Glass, _news, new Insets(24, 0, 24, 0)).High(56);
        Placement.Of(news).IgnoresLayout = true;
        news.Object.Add(new Pin(new Vector2(1, 0)) { Hold = Vector2.One, Offset = new Vector2(0, -20) });
        news.Object.SetParent(Button.Object);
        _newsTweener = news.Object.Add(new Tweener(
            Tween.Fade(0, 1).Over(0.2f, Ease.Linear), Tween.Fade(1, 0).Over(0.4f, Ease.Linear).After(SecondsToRead)));
        _newsTweener.FinishedPlaying += _ => _hasNews = false;
        _newsTweener.Reset();
        Listen(
            OnBuildingRemoved, on => _buildingWarehouseManager.WarehouseBuildingRemovedEvent += on,
            on => _buildingWarehouseManager.WarehouseBuildingRemovedEvent -= on);

        // Tutorials are in front of the news, which is therefore shown again afterwards.
        Listen<Action<ITutorial>>(_ => HideNews(), on => _tutorials.TutorialStartedEvent += on, on => _tutorials.TutorialStartedEvent -= on);
        Listen<Action<ITutorial>>(_ => ShowNews(), on => _tutorials.TutorialStoppedEvent += on, on => _tutorials.TutorialStoppedEvent -= on);
        Listen<Action<ITutorial>>(_ => ShowNews(), on => _tutorials.TutorialFinishedEvent += on, on => _tutorials.TutorialFinishedEvent -= on);
    }

    public static HUDPlacement Place => new(HUDCorner.SideJobs, 100, HUDRegionType.WarehouseButton);

    /// <summary>Marks the button as new, until the player has seen what the warehouse is for.</summary>
    public void SetFirstTimeBadgeShown(bool isShown)
    {
        _isFirstTime = isShown;
        Show(_currentValue);
    }

    protected override void OnEnabled() => ShowNews();

    protected override void OnDisabled() => HideNews();

    private void OnBuildingRemoved(BuildingProperties building, int before, int now)
    {
        Count(now - before);
        _hasNews = false;
        _newsTweener.StopAndReset();
    }

    // The player may have placed the building before its picture has arrived.
    private void Announce(IBuildingProperties building)
    {
        if (_buildingWarehouseManager.GetBuildingCount(building.BaseKey, includeStored: true, includeNew: true) == 0)
            return;
        _news.LocalizedString = Localization.Format(Localization.Key("building_waits"), building.LocalizedName);
        _hasNews = true;
        _newsTweener.StopAndReset();
        ShowNews();
    }

    private void HideNews()
    {
        _hasNews &= !_newsTweener.IsPlaying || _newsTweener.Time < SecondsToNotice;
        _newsTweener.StopAndReset();
    }

    private void ShowNews()
    {
        if (_hasNews && !_newsTweener.IsPlaying && !_tutorials.HasActiveTutorial)
            _newsTweener.PlayFromStart();
    }

    private void Count(long change)
    {
        _endValue += change;
        _numberTweener.StartTweening(_currentValue, _endValue, Show);
    }

    private void Show(decimal value)
    {
        _currentValue = value;
        if (_isFirstTime)
            Badge.SetNews(true);
        else
            Badge.SetAmount((int)value);
    }
}
