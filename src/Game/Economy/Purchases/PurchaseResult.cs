namespace Harborside.Game.Economy;

/// <summary>What became of a price.</summary>
public enum PurchaseResult
{
    Paid = 0,

    /// <summary>It can't be paid, or what it was for is gone.</summary>
    Refused = 1,

    /// <summary>Something is missing that the shop can help out with. The buyer hears later whether it did.</summary>
    Postponed = 2,
}
