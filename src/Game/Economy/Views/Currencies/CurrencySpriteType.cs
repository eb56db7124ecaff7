namespace Harborside.Game.Economy;

/// <summary>The variants of the picture of a currency.</summary>
public enum CurrencySpriteType
{
    Default = 0,

    /// <summary>The large picture, for rewards and celebrations.</summary>
    Special = 1,
}
