using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Offers to hire a crane for one build, or to buy one. It is answered once; who closes it has said no.</summary>
/// <param name="onSuccess">Gets the price of the hire, still to be paid, or the invalid currency when the player has one by now.</param>
public sealed class CraneHireBuyPopupRequest(Action<Currency> onSuccess, Action onCancel, int requiredCranes) : PopupRequest
{
    private bool _isAnswered;

    public int RequiredCranes => requiredCranes;

    /// <param name="price">What is still to be paid.</param>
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
