namespace Harborside.Game.Economy;

/// <summary>The result of an attempt to pay.</summary>
public enum PurchaseResult
{
    Paid = 0,

    /// <summary>The player can't pay, or the item is no longer available.</summary>
    Refused = 1,

    /// <summary>Cash or gold is missing, and a popup offers to buy it. The callback reports the result later.</summary>
    Postponed = 2,
}
