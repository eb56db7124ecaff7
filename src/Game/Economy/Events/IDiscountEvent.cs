namespace Harborside.Game.Economy;

/// <summary>A sale: prices are multiplied while it runs.</summary>
public interface IDiscountEvent
{
    /// <summary>0.8 takes a fifth off.</summary>
    decimal DiscountMultiplier { get; }

    DateTime EndDateTime { get; }
}
