using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>One of the people, cars and boats of an island. It may carry a balloon, for the player to take.</summary>
public sealed class Walker(WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
    : RoadAgent(walkerProperties, timing, roadsGrid, islandId)
{
    // Whoever brings something would be gone before the player has aimed.
    private const float PaceOfAwaited = 0.12f;

    public event Action<WalkerBalloon?, Walker>? WalkerBalloonChangedEvent;

    public WalkerBalloon? WalkerBalloon { get; private set; }

    /// <summary>The player reaches for the balloon, so it goes slower.</summary>
    public bool IsAwaited { get; set; }

    protected override float Pace => WalkerBalloon != null && IsAwaited ? PaceOfAwaited : 1;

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
