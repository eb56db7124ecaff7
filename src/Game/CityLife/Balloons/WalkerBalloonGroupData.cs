namespace Harborside.Game.CityLife;

/// <summary>Counts the balloons of a group that have been shown to the player and haven't expired.</summary>
public sealed class WalkerBalloonGroupData(WalkerBalloonGroupProperties properties)
{
    public int CurrentVisible { get; set; }

    public bool IsFull => properties.MaxSimultaneousVisible > 0 && CurrentVisible >= properties.MaxSimultaneousVisible;
}
