using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>HUD button of an event without a screen of its own. Shows the remaining time, and opens the start announcement again.</summary>
public abstract class AnnouncedEventButton : HUDButton
{
    private readonly LiveOpsEventQuery _query;
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly HUDRegionHideRequest _hideRequest;
    private readonly DateTimeTimerView _timer;

    protected AnnouncedEventButton(GameStage stage, LiveOpsEventType type, string icon, HUDPlacement place)
        : base(icon, tone: Tone.Purple)
    {
        var query = _query = stage.Game.LiveOpsEventQueryManager.GetQuery(type);
        (_regionUpdater, _timer) = (stage.HUDRegionUpdater, AddTimer());
        _hideRequest = new HUDRegionHideRequest(HUDRegionHideRequestSource.AnnouncedEvent, place.Region);
        HoverTooltip.On(Button, () => new UIText(_query.ActiveEvent?.StartAssetRequest?.LoadedAsset?.GetText("Subtitle", out _)));
        Button.Clicked += () => _query.RunningEvent?.TryShowStartAnnouncementPopup();
        Listen<Action<LiveOpsEvent?>>(_ => Show(), on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        KeepListening();
        Show();
    }

    private void OnPackLoaded(LoadedAsset pack) => Show();

    // The button is hidden if there is no start announcement that it could open.
    private void Show()
    {
        StopListening();
        if (_query.RunningEvent?.StartAssetRequest is { HasLoadedAsset: false } pack)
            Listen<Action<LoadedAsset>>(OnPackLoaded, on => pack.AssetLoadedEvent += on, on => pack.AssetLoadedEvent -= on);
        if (_query.RunningEvent is not { StartAssetRequest.HasLoadedAsset: true } running)
        {
            _timer.StopTimer();
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        _timer.StartTimer(running.EndDateTime);
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
    }
}

public sealed class IslandSaleEventButton(GameStage stage) : AnnouncedEventButton(stage, LiveOpsEventType.Island, "map", Place), IHUDPart
{
    public static HUDPlacement Place => new(HUDCorner.Offers, 180, HUDRegionType.IslandSaleEventButton);
}

public sealed class ExpansionSaleEventButton(GameStage stage) : AnnouncedEventButton(stage, LiveOpsEventType.Expansion, "shovel", Place), IHUDPart
{
    public static HUDPlacement Place => new(HUDCorner.Offers, 181, HUDRegionType.ExpansionSaleEventButton);
}

public sealed class BuildingSaleEventButton(GameStage stage) : AnnouncedEventButton(stage, LiveOpsEventType.Building, "build", Place), IHUDPart
{
    public static HUDPlacement Place => new(HUDCorner.Offers, 182, HUDRegionType.BuildingSaleEventButton);
}

public sealed class UpgradeSaleEventButton(GameStage stage) : AnnouncedEventButton(stage, LiveOpsEventType.Upgrade, "up", Place), IHUDPart
{
    public static HUDPlacement Place => new(HUDCorner.Offers, 183, HUDRegionType.UpgradeSaleEventButton);
}

public sealed class DoubleXpEventButton(GameStage stage) : AnnouncedEventButton(stage, LiveOpsEventType.ExtraXP, "experience", Place), IHUDPart
{
    public static HUDPlacement Place => new(HUDCorner.Offers, 184, HUDRegionType.DoubleXpEventButton);
}

public sealed class CurrencyExchangeEventButton(GameStage stage) : AnnouncedEventButton(stage, LiveOpsEventType.CurrencyExchange, "diamondKey", Place), IHUDPart
{
    public static HUDPlacement Place => new(HUDCorner.Offers, 185, HUDRegionType.CurrencyExchangeEventButton);
}
