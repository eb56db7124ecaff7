using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Hangs below the cranes while some are for sale, and leads to the offer.</summary>
public sealed class HUDCraneOffer : Component
{
    private CraneOfferManager? _craneOfferManager;

    public required QVBButton Button { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public static HUDCraneOffer Create()
    {
        var button = Build.Little(default, Tone.Purple);
        button.Object.IsActive = false;
        return button.Object.Add(new HUDCraneOffer
        {
            Button = button,
            TimerView = button.Object.Add(new DateTimeTimerView { TimerLabel = button.Texts[0], UseShortTimeSpan = true }),
        });
    }

    public void Initialize(CraneOfferManager craneOfferManager)
    {
        _craneOfferManager = craneOfferManager;
        Button.Clicked += craneOfferManager.ShowOffer;
        craneOfferManager.OfferChangedEvent += OnOfferChanged;
        OnOfferChanged(craneOfferManager.CraneOffer);
    }

    protected override void OnDestroyed()
    {
        if (_craneOfferManager != null)
            _craneOfferManager.OfferChangedEvent -= OnOfferChanged;
    }

    private void OnOfferChanged(CraneOffer? offer)
    {
        Object.IsActive = offer is { CanBeShown: true };
        if (offer != null)
            TimerView.StartTimer(offer.EndDateTime);
    }
}
