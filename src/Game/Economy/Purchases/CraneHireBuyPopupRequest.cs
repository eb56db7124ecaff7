using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>
/// Offers to hire a crane for one construction, or to buy one. Calls exactly one of the callbacks, once. Closing the popup means no.
/// </summary>
/// <param name="onSuccess">Receives the price of the hired crane, which the caller has to collect, or the invalid currency if the player
/// has enough cranes by now.</param>
public sealed class CraneHireBuyPopupRequest(Action<Currency> onSuccess, Action onCancel, int requiredCranes) : PopupRequest
{
    private bool _isAnswered;

    public int RequiredCranes => requiredCranes;

    /// <param name="price">The price that the caller has to collect.</param>
    public void Accept(Currency price)
    {
        if (_isAnswered)
            return;
        _isAnswered = true;
        onSuccess(price);
    }

    public override void End()
    {
        if (_isAnswered)
            return;
        _isAnswered = true;
        onCancel();
    }
}
