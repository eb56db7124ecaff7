using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>A person, car or boat on an island that can carry a balloon for the player.</summary>
public sealed class Walker(WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
    : RoadAgent(walkerProperties, timing, roadsGrid, islandId)
{
    public event Action<WalkerBalloon?, Walker>? WalkerBalloonChangedEvent;

    public WalkerBalloon? WalkerBalloon { get; private set; }

    public override bool IsClickable => WalkerBalloon != null;

    public void SetWalkerBalloon(WalkerBalloon walkerBalloon)
    {
        walkerBalloon.ExpiredEvent += OnWalkerBalloonExpired;
        walkerBalloon.OnCarried();
        ChangeWalkerBalloon(walkerBalloon);
    }

    public override void OnClicked() => WalkerBalloon?.Collect();

    protected override void OnRemoved() => WalkerBalloon?.Expire();

    private void OnWalkerBalloonExpired(WalkerBalloon walkerBalloon)
    {
        walkerBalloon.ExpiredEvent -= OnWalkerBalloonExpired;
        ChangeWalkerBalloon(null);
    }

    private void ChangeWalkerBalloon(WalkerBalloon? walkerBalloon)
    {
        WalkerBalloon = walkerBalloon;
        FireClickableChangedEvent();
        WalkerBalloonChangedEvent?.Invoke(walkerBalloon, this);
    }
}
