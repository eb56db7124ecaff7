using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Shows how many presents the player has. It is visible together with the HUD button of the presents event.</summary>
public sealed class HUDPresentsEventCurrencyBar : Component
{
    private readonly Balance _balance;
    private readonly Image _icon = CurrencyPicture.On(Build.Icon(size: 34), CurrencyType.Present);
    private readonly QVBText _amount = Build.Text(default, new TextSize(20, true)).White();

    public HUDPresentsEventCurrencyBar(GameStage stage)
    {
        _balance = stage.Game.Balance;
        var ground = Build.Framed(Surfaces.Tag, Build.Row(4, _icon, _amount), new Insets(6, 0, 12, 0)).High(36);
        ground.Object.Get<Surface>()!.CatchesPointer = true;
        HoverTooltip.On(ground, "parcels_catch");
        stage.HUD.FlyingPictureTargets.CurrencyTargets[CurrencyType.Present] = CurrencyAnimationTarget.Create(ground, _icon);
        Listen(OnBalanceChanged, on => _balance.BalanceChangedEvent += on, on => _balance.BalanceChangedEvent -= on);
        ground.Object.Add(this);
    }

    public ILocalizedString? Amount => _amount.LocalizedString;

    public static HUDPresentsEventCurrencyBar Create(GameStage stage) =>
        HUDRegion.Create(HUDRegionType.PresentsBar, new HUDPresentsEventCurrencyBar(stage), Vector2.UnitY);

    protected override void OnEnabled() => Show();

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying)
    {
        if (before.GetValue(CurrencyType.Present) != now.GetValue(CurrencyType.Present))
            Show();
    }

    private void Show() => _amount.LocalizedString = Localization.Integer(_balance.GetValue(CurrencyType.Present));
}
