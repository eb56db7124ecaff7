using System.Collections;
using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Shows the content and the waiting times of building packs.</summary>
public sealed class BuildingPacksPopup : Popup<BuildingPacksPopupRequest>
{
    private const float ScrollTime = 3, ScrollWaitTime = 0.5f;

    private readonly Game _game;
    private readonly Component _packs = Build.Column(Build.Edge);
    private readonly ScrollView _scrollView;
    private readonly AnimatedBannerWithTimer _saleTimer = new();
    private readonly BackgroundGradient _gradient =
        Build.New("Background").Add(new BackgroundGradient(GradientDirection.TopToBottom) { CoversCanvas = true });
    private readonly ScrollingBackground _pattern = new();

    public BuildingPacksPopup(GameStage stage)
    {
        (_game, _scrollView) = (stage.Game, Build.Scrolled(_packs));
        this.In(Build.PopupFrame(
            "shop_packs", Tone.Blue, Build.Column(Build.Near, _saleTimer.Centred(), _scrollView.Grow()), width: Build.Large));
        _gradient.Object.Rect.Fill();
        _pattern.Object.SetParent(_gradient.Object);
        Placement.Of(_gradient).IgnoresLayout = true;
        _gradient.Object.SetParent(Object);
        _gradient.Object.SiblingIndex = 0;
    }

    public override string AnalyticsScreenName => "building_pack_event";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.BuildingPackPopup;

    protected override void OnPopupOpen(BuildingPacksPopupRequest request)
    {
        var packs = request.BuildingPacks;
        var isOne = packs.Count == 1;
        string? group = null;
        Window!.Header.SetTitle(Localization.Key(isOne ? packs[0].AssetSettings.TitleKey : "shop_packs"));
        foreach (var pack in packs)
        {
            BuildingPackInfoItemView.Create(pack, _game, showsTitle: !isOne, showsBanner: pack.Group != group, showsDivider: pack != packs[^1])
                .Object.SetParent(_packs.Object);
            group = pack.Group;
        }

        var firstToEnd = LiveOpsEventsUtility.GetEventWithFirstEndTime(packs.Where(pack => pack.IsOnSale).Select(pack => pack.BuildingPackSaleLiveOpsEvent));
        ShowBackground((packs.First(pack => pack.IsOnSale && pack.BuildingPackSaleLiveOpsEvent == firstToEnd) ?? packs[0]).AssetSettings.InfoPopup);
        if (firstToEnd == null)
            _saleTimer.Hide();
        else
            _saleTimer.Show(Localization.Key("sale"), firstToEnd.EndDateTime, skipAnimation: false);
        _scrollView.Position = Vector2.UnitY;
        if (request.ShowScrollAnimation)
            StartRoutine(Scroll());
    }

    protected override void OnPopupClosed()
    {
        _packs.Object.DestroyChildren();
        base.OnPopupClosed();
    }

    private void ShowBackground(BuildingPackColorSchemeSettings place)
    {
        _gradient.ApplyGradient((0, place.Sky), (0.7f, place.Horizon), (1, place.Shade));
        _pattern.SetPattern(Resources.Pictures[place.BackgroundPattern]);
    }

    // Scrolls once from the last pack to the first, so that the player sees all of them.
    private IEnumerator Scroll()
    {
        Application.Current.Canvases.UpdateNow();
        _scrollView.Position = Vector2.Zero;
        yield return new WaitSeconds(ScrollWaitTime);
        _scrollView.ScrollToNormalizedPositionOverTime(Vector2.UnitY, ScrollTime, curve: Ease.InOut);
    }
}
