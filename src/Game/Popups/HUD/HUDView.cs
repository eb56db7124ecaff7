using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Popups;

/// <summary>What lies over the town: what the player has, and the ways to all that can be done.</summary>
public sealed class HUDView : Component, IInputHandler
{
    private InputDisableRequestHandler? _inputDisableRequestHandler;

    public required CanvasGroup CanvasGroup { get; init; }

    public required IReadOnlyList<BalanceCurrencyView> CurrencyBars { get; init; }

    public required QVBButton ShopButton { get; init; }

    public required QVBButton RoadsButton { get; init; }

    InputHandlerFlags IInputHandler.Flags => InputHandlerFlags.DefaultHUD;

    public static HUDView Create(SceneObject screen)
    {
        var root = new SceneObject("HUD", new UIRect(), screen);
        root.Rect.Fill();
        BalanceCurrencyView[] bars =
        [
            BalanceCurrencyView.Create(CurrencyType.Cash, "cash", 224),
            BalanceCurrencyView.Create(CurrencyType.Gold, "gold", 168),
        ];
        var (shop, roads) = (Round("shop", Tone.Green, 124), Round("road"));
        return root.Add(new HUDView
        {
            CanvasGroup = root.Add(new CanvasGroup()),
            CurrencyBars = bars,
            ShopButton = shop,
            RoadsButton = roads,
        })
            .Over(Region(HUDRegionType.CurrencyBars, Row(Edge, bars), new Vector2(0, 120)), 0, 0, Edge, 24)
            .Over(
                Row(
                    Near,
                    Region(HUDRegionType.ShopButton, Captioned(shop, "shop"), new Vector2(0, -220)),
                    Region(HUDRegionType.RoadsButton, Captioned(roads, "roads"), new Vector2(0, -220))),
                0, 1, 24, -18);
    }

    public void Initialize(Core.Game game, InputDisableRequestHandler inputDisableRequestHandler)
    {
        _inputDisableRequestHandler = inputDisableRequestHandler;
        inputDisableRequestHandler.RegisterInputHandler(this);
        foreach (var bar in CurrencyBars)
            bar.Initialize(game.Balance);
        ShopButton.Clicked += () => game.PopupManager.RequestSinglePopup(new ShopPopupRequest());
        RoadsButton.Clicked += () => (game.IslandsManager.CurrentIsland as IRoadBuilderIsland)?.RoadBuilder.StartProcess(RoadType.Road);
    }

    void IInputHandler.EnableInput() => CanvasGroup.IsInteractable = true;

    void IInputHandler.DisableInput() => CanvasGroup.IsInteractable = false;

    protected override void OnDestroyed() => _inputDisableRequestHandler?.UnregisterInputHandler(this);

    /// <param name="away">Where it goes when it hides.</param>
    private static T Region<T>(HUDRegionType type, T view, Vector2 away)
        where T : Component
    {
        var tweener = view.Object.Add(new Tweener(Tween.Shift(away, Vector2.Zero).Over(0.18f, Ease.Out)));
        view.Object.Add(new HUDRegion { HudRegionType = type, Tweener = tweener });
        return view;
    }
}
