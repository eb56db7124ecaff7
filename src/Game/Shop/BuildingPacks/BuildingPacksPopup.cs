/*
 * Opens with a list of packs, builds one view for each, and starts a countdown to the sale that
 * ends first. On request it then scrolls through the list by itself. The window outlives a single
 * opening, while the list does not: OnPopupOpen builds it and OnPopupClosed destroys it, along
 * with stopping the timer and giving back the frame rate request.
 */
using System.Collections;
using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Shows what is in packs of buildings, and how long they take.</summary>
public sealed class BuildingPacksPopup : Popup<BuildingPacksPopupRequest>, IPopupTemplate
{
    private const float ScrollTime = 3, ScrollWaitTime = 0.5f;

    private Core.Game _game = null!;
    private SceneObject? _packs;

    public required ScrollView ScrollView { get; init; }

    public required SceneObject Packs { get; init; }

    public required Sign Timer { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public override string AnalyticsScreenName => "building_pack_event";

    public static Popup Create()
    {
        var (packs, timer) = (Build.Column(0), Build.Timer());
        var scroll = Build.Scrolled(packs);
        var window = Build.Window("shop_packs", Tone.Blue, Build.Column(Build.Near, timer.Centred(), scroll.Grow()), width: Build.Large);
        return new BuildingPacksPopup
        {
            ScrollView = scroll,
            Packs = packs.Object,
            Timer = timer,
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
        }.In(window);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
    }

    protected override void OnPopupOpen(BuildingPacksPopupRequest request)
    {
        // Must be matched by the pop with the same source in OnPopupClosed.
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.BuildingPackPopup);
        var (packs, isOne, group) = (request.BuildingPacks, request.BuildingPacks.Count == 1, "");
        Window!.Header.SetTitle(Localization.Key(isOne ? packs[0].Look.TitleKey : "shop_packs"));
        var list = Build.Column(Build.Edge);
        // A banner is asked for when the group differs from that of the pack before: after A, a
        // second A gets none and B gets one. Packs of a group must therefore stand together, or
        // its banner repeats.
        foreach (var pack in packs)
        {
            BuildingPackInfoItemView.Create(pack, _game, showsTitle: !isOne, showsBanner: pack.Group != group).Object.SetParent(list.Object);
            group = pack.Group;
        }
        _packs = list.Object;
        _packs.SetParent(Packs);

        // With no pack on sale MinBy gives null, and the timer stays hidden.
        var ending = packs.Where(pack => pack.IsOnSale).MinBy(pack => pack.SaleEvent!.EndDateTime);
        Timer.Object.IsActive = ending != null;
        if (ending != null)
            TimerView.StartTimer(ending.SaleEvent!.EndDateTime);
        ScrollView.Position = Vector2.Zero;
        if (request.ShowScrollAnimation)
            StartRoutine(Scroll());
    }

    protected override void OnPopupClosed()
    {
        _packs?.Destroy();
        _packs = null;
        TimerView.StopTimer();
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.BuildingPackPopup);
        base.OnPopupClosed();
    }

    // Everything on offer passes by, from the last to the first.
    private IEnumerator Scroll()
    {
        // Waits frame by frame until the view reports a visible height, before moving it.
        while (ScrollView.VisibleShare.Y <= 0)
            yield return null;
        ScrollView.Position = Vector2.UnitY;
        yield return new WaitRealSeconds(ScrollWaitTime);
        for (var time = 0f; time < ScrollTime; time += Application.Current.Clock.Delta)
        {
            var share = time / ScrollTime;
            // Eases in and out from 1 to 0: a quarter of the way through the time the position is
            // about 0.84, halfway it is 0.5.
            ScrollView.Position = Vector2.UnitY * (1 - (share * share * (3 - (2 * share))));
            yield return null;
        }
        // The loop ends before the share reaches 1, so the exact end is set here.
        ScrollView.Position = Vector2.Zero;
    }
}
