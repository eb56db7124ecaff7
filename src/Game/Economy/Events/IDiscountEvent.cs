namespace Harborside.Game.Economy;

/// <summary>A sale, which multiplies prices while it runs.</summary>
public interface IDiscountEvent
{
    /// <summary>For example 0.8 for a discount of 20 percent.</summary>
    decimal DiscountMultiplier { get; }

    DateTime EndDateTime { get; }
}
