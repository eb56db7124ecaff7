using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The header of the shop. During a sale of the shown goods it is orange, and shows a countdown to the end instead of the title.</summary>
public sealed class ShopPopupHeader : Component
{
    private readonly PopupHeader _header;
    private readonly DateTimeTimerView _saleTimerView = Build.Countdown();
    private readonly Component _saleContainer;

    public ShopPopupHeader(PopupHeader header)
    {
        _header = header;
        _saleContainer = Build.Row(Build.Near, Build.Heading("sale").White(Tone.Red), _saleTimerView);
        header.With(_saleContainer, 0.5f, 0.5f).Object.Add(this);
        SetSale(null);
    }

    /// <summary>When the shown sale ends; null without a sale.</summary>
    public DateTime? SaleEnd { get; private set; }

    /// <param name="endDateTime">When the sale ends; null without a sale.</param>
    public void SetSale(DateTime? endDateTime)
    {
        SaleEnd = endDateTime;
        _saleContainer.Object.IsActive = endDateTime != null;
        _header.TitleText.Object.IsActive = endDateTime == null;
        _header.ApplyStyle(endDateTime == null ? PopupHeaderStyleType.Square_White : PopupHeaderStyleType.Square_Orange);
        if (endDateTime is { } end)
            _saleTimerView.StartTimer(end);
        else
            _saleTimerView.StopTimer();
    }
}
