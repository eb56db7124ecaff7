using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>
/// Button below the cranes that opens the current crane offer. It shows the remaining time, and is hidden if there is no offer.
/// </summary>
public sealed class HUDCraneOffer : Component
{
    private readonly DateTimeTimerView _timer;

    public HUDCraneOffer(CraneOfferManager offers)
    {
        var button = Build.SmallButton(default, Tone.Purple);
        button.Clicked += () => offers.CraneOffer?.ShowOffer();
        _timer = button.Object.Add(new DateTimeTimerView(button.Texts[0]) { UseShortTimeSpan = true });
        button.Object.Add(this);
        Listen(Show, on => offers.OfferChangedEvent += on, on => offers.OfferChangedEvent -= on);
        Show(offers.CraneOffer);
    }

    private void Show(CraneOffer? offer)
    {
        Object.IsActive = offer is { CanBeShown: true };
        if (offer != null)
            _timer.StartTimer(offer.EndDateTime);
    }
}
