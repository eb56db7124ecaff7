namespace Harborside.Game.CityLife;

/// <summary>How many balloons of a group are carried about. Those that nobody sees now would all be there when the player comes back.</summary>
public sealed class WalkerBalloonGroupData(WalkerBalloonGroupProperties properties)
{
    public int Carried { get; set; }

    public bool IsFull => properties.MaxSimultaneousVisible > 0 && Carried >= properties.MaxSimultaneousVisible;
}
