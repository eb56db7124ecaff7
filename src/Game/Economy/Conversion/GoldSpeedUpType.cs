namespace Harborside.Game.Economy;

/// <summary>Whether gold ends a currency conversion.</summary>
public enum GoldSpeedUpType
{
    Enabled = 0,
    Disabled = 1,

    /// <summary>Only when the day's videos are used up.</summary>
    Addition = 2,

    /// <summary>Gold instead of videos.</summary>
    GoldOnly = 3,
}
