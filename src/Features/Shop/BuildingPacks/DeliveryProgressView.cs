using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Shows how much of a product's waiting time is over: a mail ship on its view, with a buoy for each day.</summary>
public sealed class DeliveryProgressView : Component
{
    private static readonly SurfaceStyle Sea = (in brush, area) =>
    {
        brush.Fill(area, area.Height / 2, Colour.Hex(0x2F86BC));
        brush.Fill(area with { Height = area.Height - 4 }, area.Height / 2, Colour.Hex(0x48BDEB), Colour.Hex(0x7FDCF8));
    };

    private readonly List<(SceneObject Waiting, SceneObject Passed)> _buoys = [];
    private readonly IAPStore _store;
    private readonly KORV2StoreProduct _product;
    private readonly Image _ship = Build.Icon("mailShip", 82);

    private DeliveryProgressView(IAPStore store, KORV2StoreProduct product) => (_store, _product) = (store, product);

    public static Component Create(IAPStore store, KORV2StoreProduct product)
    {
        var (sea, view) = (Build.New("Sea").Add(new Surface(Sea)).High(52), new DeliveryProgressView(store, product));
        var days = (int)product.DollarPrice;
        for (var day = 1; day < days; day++)
        {
            var waiting = Build.New("Buoy").Add(new Plate { Face = Palette.Of(Tone.Gold), Radius = 9 }).Wide(18).High(18);
            var passed = Build.Icon("done", 36);
            sea.With(waiting, day / (float)days, 0.5f).With(passed, day / (float)days, 0.5f);
            view._buoys.Add((waiting.Object, passed.Object));
        }
        sea.With(view._ship, 0, 0.5f, 0, -8);
        sea.Object.Add(view);
        return Build.Row(Build.Tight, sea.Grow(), Build.Icon("home", 72)).High(60);
    }

    protected override void OnFirstFrame() => ShowProgress();

    protected override void OnUpdate() => ShowProgress();

    private void ShowProgress()
    {
        var days = (float)_product.DollarPrice;
        var passedDays = days - Math.Clamp((float)(_store.GetArrivalTime(_product) - AntiCheatDateTime.UtcNow).TotalDays, 0, days);
        for (var day = 0; day < _buoys.Count; day++)
            (_buoys[day].Waiting.IsActive, _buoys[day].Passed.IsActive) = (passedDays < day + 1, passedDays >= day + 1);
        var place = 0.05f + (0.895f * passedDays / days);
        var rect = _ship.Object.Rect;
        rect.AnchorMin = rect.AnchorMax = rect.AnchorMin with { X = TextDirection.IsRightToLeft ? 1 - place : place };
    }
}
