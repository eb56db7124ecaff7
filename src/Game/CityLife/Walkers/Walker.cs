using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>A person, car or boat on an island that can carry a balloon for the player.</summary>
public sealed class Walker(WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
    : RoadAgent(walkerProperties, timing, roadsGrid, islandId)
{
    // A walker slows down while the pointer is near its balloon, because it would otherwise be gone before the player can click.
    private const float PaceNearPointer = 0.12f;

    public event Action<WalkerBalloon?, Walker>? WalkerBalloonChangedEvent;

    public WalkerBalloon? WalkerBalloon { get; private set; }

    /// <summary>Whether the pointer is near the balloon, which slows the walker down.</summary>
    public bool IsPointerNear { get; set; }

    protected override float SpeedFactor => WalkerBalloon != null && IsPointerNear ? PaceNearPointer : 1;

    public override bool IsClickable => WalkerBalloon != null;

    public void SetWalkerBalloon(WalkerBalloon walkerBalloon)
    {
        walkerBalloon.ExpiredEvent += OnWalkerBalloonExpired;
        walkerBalloon.Carry();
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
