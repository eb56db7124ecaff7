using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>What walkers have beyond other agents: the balloons that they carry.</summary>
public sealed class WalkerView : Component, IRoadAgentExtras<Walker>
{
    private Walker? _walker;
    private WalkerBalloon? _walkerBalloon;
    private GridTileIconManager _icons = null!;
    private PlingManager _plings = null!;
    private SceneObject _plingParent = null!;

    public required RoadAgentView RoadAgentView { get; init; }

    public static void Add(RoadAgentView view, RoadAgent agent, OverlayManager overlayManager) =>
        view.Object.Add(new WalkerView { RoadAgentView = view }).Initialize((Walker)agent, overlayManager);

    public void Initialize(Walker walker, OverlayManager overlayManager)
    {
        _walker = walker;
        _plingParent = overlayManager.Object;
        _plings = Object.Add(new PlingManager { Renderer = RoadAgentView.MainRenderer });
        _icons = Object.Add(new GridTileIconManager());
        _icons.Initialize(overlayManager);
        walker.WalkerBalloonChangedEvent += OnWalkerBalloonChanged;
        OnWalkerBalloonChanged(walker.WalkerBalloon, walker);
    }

    protected override void OnDestroyed()
    {
        if (_walker != null)
            _walker.WalkerBalloonChangedEvent -= OnWalkerBalloonChanged;
        Follow(null);
    }

    private void OnWalkerBalloonChanged(WalkerBalloon? walkerBalloon, Walker walker)
    {
        Follow(walkerBalloon);
        if (walkerBalloon != null)
            _icons.SetIcon<WalkerBalloonView>(GridTileIconType.WalkerBalloon, withPriority: true).Initialize(walkerBalloon);
        else
            _icons.RemoveIcon(GridTileIconType.WalkerBalloon);
    }

    private void Follow(WalkerBalloon? walkerBalloon)
    {
        if (_walkerBalloon != null)
            _walkerBalloon.CurrenciesCollectedEvent -= OnCurrenciesCollected;
        _walkerBalloon = walkerBalloon;
        if (walkerBalloon != null)
            walkerBalloon.CurrenciesCollectedEvent += OnCurrenciesCollected;
    }

    private void OnCurrenciesCollected(Currency currency, decimal multiplier, Clip clip) =>
        _plings.ShowCurrencyPlings(_plingParent, currency, multiplier, clip);
}
