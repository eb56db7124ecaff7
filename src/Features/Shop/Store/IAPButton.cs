using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Button that takes a store product. Until the waiting time is over, it shows how long that will be.</summary>
public sealed class IAPButton : Component
{
    public const float Height = 68;

    private const float SmallestTextSize = 24;

    private readonly DateTimeTimerView _timer;
    private (IAPStore Store, KORV2StoreProduct Product, IapSource Source)? _offer;
    private Action? _onConsumed;
    private DateTime _arrivalTime;

    public IAPButton()
    {
        // Days and hours are long words in some languages, and cards are narrow.
        var words = Button.Texts[0];
        words.Format = words.Format with { MinSize = SmallestTextSize };
        _timer = Button.Object.Add(new DateTimeTimerView(words));
        Button.Clicked += () =>
        {
            _offer?.Store.Purchase(_offer.Value.Product, _offer.Value.Source, _onConsumed);
            AudioManager.PlayClip(Clip.IAPCompleted);
        };
        Button.Object.Add(this);
    }

    public QVBButton Button { get; } = Build.Button(default, Tone.Green, "clock").High(Height);

    /// <summary>Whether the screen already explains the waiting times, so that <see cref="Terms"/> can be short.</summary>
    public bool IsExplained { get; init; }

    /// <summary>Text about the waiting time of the product. The owner of the button adds it to its layout.</summary>
    public QVBText Terms { get; } = Build.Small().Wrapped();

    /// <param name="onConsumed">Called when the player has received the content of the product.</param>
    public void Initialize(IAPStore store, KORV2StoreProduct product, IapSource source, Action? onConsumed = null)
    {
        (_offer, _onConsumed) = ((store, product, source), onConsumed);
        Show(product, store.HasArrived(product), store.GetArrivalTime(product));
    }

    // Taking one product makes all others come later.
    protected override void OnUpdate()
    {
        if (_offer is not var (store, product, _))
            return;
        var (hasArrived, arrivalTime) = (store.HasArrived(product), store.GetArrivalTime(product));
        if (hasArrived != Button.IsInteractable || arrivalTime != _arrivalTime)
            Show(product, hasArrived, arrivalTime);
    }

    private void Show(KORV2StoreProduct product, bool hasArrived, DateTime arrivalTime)
    {
        _arrivalTime = arrivalTime;
        Button.IsInteractable = hasArrived;
        Button.Icons[0].Object.IsActive = !hasArrived;
        Terms.LocalizedString = GetTerms(product, hasArrived);
        if (hasArrived)
        {
            _timer.StopTimer();
            Button.Texts[0].LocalizedString = Localization.Key("free");
        }
        else
        {
            _timer.StartTimer(arrivalTime);
        }
    }

    private ILocalizedString GetTerms(KORV2StoreProduct product, bool hasArrived)
    {
        if (!hasArrived)
            return Localization.Format(Localization.Key("pack_waiting"), Localization.Days((int)product.DollarPrice));
        return Localization.Key(IAPStore.IsGift(product) ? "boat_brings_gift" : IsExplained ? "pack_arrived" : "boat_is_here");
    }
}
