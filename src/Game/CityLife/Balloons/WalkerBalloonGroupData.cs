namespace Harborside.Game.CityLife;

/// <summary>
/// Counts the balloons of a group that walkers carry. Balloons on islands that the player doesn't see count too, because all of them would
/// be there when the player comes back.
/// </summary>
public sealed class WalkerBalloonGroupData(WalkerBalloonGroupProperties properties)
{
    public int Carried { get; set; }

    public bool IsFull => properties.MaxSimultaneousVisible > 0 && Carried >= properties.MaxSimultaneousVisible;
}
