using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Takes a product that has arrived. Until then it tells how long that will be.</summary>
public sealed class IAPButton : Component
{
    private const float SmallestTextSize = 24;

    private IAPStore? _store;
    private KORV2StoreProduct _product = null!;
    private Action? _onConsumed;
    private DateTime _arrivalTime;

    public required QVBButton Button { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public static IAPButton Create()
    {
        var button = Build.Button(default, Tone.Green, "clock").High(68);

        // Days and hours are long words in some languages, and cards are narrow.
        button.Texts[0].Format = button.Texts[0].Format with { SmallestSize = SmallestTextSize };
        var view = button.Object.Add(new IAPButton
        {
            Button = button,
            TimerView = button.Object.Add(new DateTimeTimerView { TimerLabel = button.Texts[0] }),
        });
        button.Clicked += view.OnClicked;
        return view;
    }

    /// <param name="onConsumed">Called when the player has taken everything that the product brings.</param>
    public void Initialize(IAPStore store, KORV2StoreProduct product, Action? onConsumed = null)
    {
        (_store, _product, _onConsumed) = (store, product, onConsumed);
        Show(store.HasArrived(product));
    }

    // Whatever is taken makes all others come later.
    protected override void OnUpdate()
    {
        if (_store == null)
            return;
        var hasArrived = _store.HasArrived(_product);
        if (hasArrived != Button.IsInteractable || _store.GetArrivalTime(_product) != _arrivalTime)
            Show(hasArrived);
    }

    private void Show(bool hasArrived)
    {
        _arrivalTime = _store!.GetArrivalTime(_product);
        Button.IsInteractable = hasArrived;
        Button.Icons[0].Object.IsActive = !hasArrived;
        if (hasArrived)
        {
            TimerView.StopTimer();
            Button.Texts[0].LocalizedString = Localization.Key("free");
        }
        else
        {
            TimerView.StartTimer(_arrivalTime);
        }
    }

    private void OnClicked() => _store?.Purchase(_product, _onConsumed);
}
