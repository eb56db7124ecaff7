namespace Harborside.Game.Economy;

/// <summary>Which picture of a currency is meant.</summary>
public enum CurrencySpriteType
{
    Default = 0,

    /// <summary>The one for moments of joy.</summary>
    Special = 1,
}
