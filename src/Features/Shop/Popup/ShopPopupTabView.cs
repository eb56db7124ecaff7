using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A tab of the shop. It shows a badge for new things, and the remaining time of a sale.</summary>
public sealed class ShopPopupTabView : TabView<ShopMenuTabs>
{
    private readonly BadgeView _badge = Build.Badge();
    private readonly DateTimeTimerView _timer;
    private readonly Image _picture;
    private readonly Sprite? _usualPicture;
    private readonly bool _countsBuildings;

    public ShopPopupTabView(ShopTab tab, BuildingsManager buildingsManager)
        : base(tab.Tab, Build.Tab(tab.Icon, tab.Name))
    {
        ClickedAudio = Clip.ToggleClick;
        _picture = Button.Object.GetInChildren<Image>().First();
        _usualPicture = _picture.Sprite;
        _countsBuildings = tab.Tab.IsDecoration() || ShopMenuTabs.AllBuildings.HasFlag(tab.Tab);
        if (_countsBuildings)
            _ = new ShopNewBuildingsCountBadge(buildingsManager, tab.Tab.ToBuildingType(), _badge);
        var time = Build.Tag();
        _timer = time.Object.Add(new DateTimeTimerView(time.Words!) { UseShortTimeSpan = true });
        _timer.Object.IsActive = SaleFlag.Object.IsActive = false;
        Button.With(_badge, 0, 0, 12, 13).With(_timer, 1, 0, -44, 14).With(SaleFlag, 0, 0, 30, 14).Object.Add(this);
    }

    public TextBadge SaleFlag { get; } = Build.Flag("sale", Tone.Red);

    public void Show(ShopPopupContentBase content)
    {
        if (!_countsBuildings)
            _badge.SetAmount(content.BadgeCount);
        _picture.Sprite = content.SalePicture ?? _usualPicture;
        var sale = content.Sale;
        _badge.Transform.Shift = new Vector2(0, sale == null ? 0 : -42);
        _timer.Object.IsActive = SaleFlag.Object.IsActive = sale != null;
        if (sale == null)
            return;
        _timer.StartTimer(sale.EndDateTime);
        SaleFlag.ShowSalePercentage(sale, animated: false);
    }
}
