namespace Harborside.Game.CityLife;

/// <summary>How many balloons of a group the player can see at the moment.</summary>
public sealed class WalkerBalloonGroupData(WalkerBalloonGroupProperties properties)
{
    public int CurrentVisible { get; set; }

    public bool IsFull => properties.MaxSimultaneousVisible > 0 && CurrentVisible >= properties.MaxSimultaneousVisible;
}
