using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Offers to hire a crane for one build, or to buy one.</summary>
/// <param name="onSuccess">Gets the price of the hire, still to be paid, or the invalid currency when a crane was bought.</param>
public sealed class CraneHireBuyPopupRequest(Action<Currency> onSuccess, Action onCancel) : PopupRequest
{
    public Action<Currency> OnSuccess => onSuccess;

    public Action OnCancel => onCancel;
}
