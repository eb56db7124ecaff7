namespace Harborside.Game.Economy;

/// <summary>Whether the player can finish a currency conversion with gold.</summary>
public enum GoldSpeedUpType
{
    Enabled = 0,
    Disabled = 1,

    /// <summary>Only after the videos of the day are used up.</summary>
    Addition = 2,

    /// <summary>Gold is possible, but videos aren't.</summary>
    GoldOnly = 3,
}
