using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>How long a wait still takes, and what ending it now costs. The price falls with the time.</summary>
public sealed class CurrencyUpspeedableProcessView : Component
{
    private IUpspeedableProcess? _process;
    private Action<Currency>? _onCostChanged;
    private Action? _onEnded;
    private Currency _cost;

    public required BarFill Way { get; init; }

    public required TimingTimerView TimeLeft { get; init; }

    /// <summary>May stand elsewhere, among the answers of a window.</summary>
    public required CurrencyButton SpeedupButton { get; init; }

    public static CurrencyUpspeedableProcessView Create()
    {
        var bar = Build.Progress(height: 44);
        var price = Build.Price("instant");
        var view = bar.Object.Add(new CurrencyUpspeedableProcessView
        {
            Way = bar.Fill,
            TimeLeft = bar.Object.Add(new TimingTimerView { TimerLabel = bar.Label! }),
            SpeedupButton = price,
        });
        price.Button.Clicked += view.OnSpeedupClicked;
        return view;
    }

    /// <param name="onCostChanged">Told the price, now and whenever it falls.</param>
    /// <param name="onEnded">The wait is over, whoever has ended it.</param>
    public void Initialize(IUpspeedableProcess process, Action<Currency>? onCostChanged, Action onEnded)
    {
        (_process, _onCostChanged, _onEnded, _cost) = (process, onCostChanged, onEnded, Currency.Invalid);
        TimeLeft.StartTimer(process);
        Refresh(process);
    }

    public void Deinitialize()
    {
        TimeLeft.StopTimer();
        (_process, _onCostChanged, _onEnded) = (null, null, null);
    }

    protected override void OnUpdate()
    {
        if (_process is { KeepWaiting: false })
            _onEnded?.Invoke();
        else if (_process != null)
            Refresh(_process);
    }

    private void Refresh(IUpspeedableProcess process)
    {
        Way.Amount = process.CompletionPercentage;
        var cost = process.UpspeedCost;
        if (cost == _cost)
            return;
        _cost = cost;
        SpeedupButton.CurrencyView.Initialize(cost);
        _onCostChanged?.Invoke(cost);
    }

    private void OnSpeedupClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_process == null)
            return;
        AudioManager.PlayClip(Clip.Speedup);
        _process.PaidSpeedup();
    }
}
