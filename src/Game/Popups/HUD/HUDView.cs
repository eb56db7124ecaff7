using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Popups;

/// <summary>
/// What lies over the town: what the player has, how the city does, and the ways to all that can be done. Every <see cref="IHUDPart"/> goes to
/// its corner, and is a region that can hide on its own.
/// </summary>
public sealed class HUDView : Component, IInputHandler
{
    // Pictures stand out at the beginning of a counter.
    private const float Edge = 24, Pictures = 36;

    // As high as the gear, also while it is hidden.
    private const float Counters = 68;

    // Offers stand between them.
    private const float BelowWealth = 118, AboveBuilding = 190;

    private static readonly Vector2 Up = new(0, 130), Down = new(0, -240), Left = new(-150, 0), Right = new(130, 0);

    private static readonly (HUDPlacement Place, Func<GameStage, Component> Create)[] Parts =
    [
        .. TypeDiscovery.FindTypes(typeof(IHUDPart))
            .Select(type => ((HUDPlacement)type.GetProperty(nameof(IHUDPart.Place))!.GetValue(null)!, TypeDiscovery.GetFactory<GameStage, Component>(type)))
            .OrderBy(part => part.Item1.Order),
    ];

    private readonly HUDView? _usual;

    private GameStage? _stage;
    private int _standIns;

    /// <summary>An empty one, in front of all that a screen shows already.</summary>
    /// <param name="flags">By this name its buttons are switched off.</param>
    /// <param name="insteadOf">The one whose place it takes, as long as it is there.</param>
    public HUDView(SceneObject screen, InputHandlerFlags flags = InputHandlerFlags.DefaultHUD, HUDView? insteadOf = null)
    {
        (Flags, _usual) = (flags, insteadOf);
        Gains = new CurrencyAnimatorTargetFinder { Priority = insteadOf == null ? -1 : 0 };
        _usual?.ChangeStandIns(1);
        var root = new SceneObject("HUD", new UIRect(), screen);
        root.Add(new SafeAreaRect { WidestAspect = SafeAreaRect.WidestHUD });
        root.Add(CanvasGroup);
        root.Add(Gains);
        root.Add(this);
    }

    public CanvasGroup CanvasGroup { get; } = new();

    /// <summary>Parts name the places here where gains land on them.</summary>
    public CurrencyAnimatorTargetFinder Gains { get; }

    public InputHandlerFlags Flags { get; }

    /// <summary>Takes in everything that is an <see cref="IHUDPart"/>.</summary>
    public void Fill(GameStage stage) => Fill(stage, [.. Parts.Select(part => (part.Place, part.Create(stage)))]);

    public void Fill(GameStage stage, params IReadOnlyList<(HUDPlacement Place, Component View)> views)
    {
        _stage = stage;
        stage.InputDisableRequestHandler.RegisterInputHandler(this);
        var parts = views.ToLookup(part => part.Place.Corner, part => (part.Place.Region, part.View));
        this
            .Lay(
                Column(
                    0,
                    Row(
                        Tight,
                        [
                            Row(Pictures, Take(HUDCorner.Wealth, Up)),
                            Spring(),
                            .. Take(HUDCorner.Title, Up).SelectMany(title => (Component[])[title, Spring()]),
                            Row(Near, Take(HUDCorner.City, Up)),
                        ]).High(Counters),
                    Spring()),
                new Insets(Edge, 0, Edge, Edge))
            .Lay(Columns(Far, Take(HUDCorner.Offers, Left)), new Insets(Edge, AboveBuilding, Edge, BelowWealth))
            .Over(CreateFoldout([.. parts[HUDCorner.Tools]]), 1, 0, -17, 122)
            .Over(Row(Near, Take(HUDCorner.Building, Down)), 0, 1, Edge, -18)
            .Over(Row(Near, Take(HUDCorner.SideJobs, Down)), 1, 1, -Edge, -18)
            .Over(HUDRegion.Create(HUDRegionType.HUDBottomBar, Row(0, new HUDModeNote(stage)), Down), 0.5f, 1, 0, -Edge);
        foreach (var bar in Object.GetInChildren<CurrencyBarView>())
            bar.MakePlusRegion();
        stage.HUDRegionUpdater.Add(Object.GetInChildren<HUDRegion>());
        Application.Current.StartRoutine(ScreenCanvas.FetchPictures(Object));

        Component[] Take(HUDCorner corner, Vector2 away) =>
            [.. parts[corner].Select(part => HUDRegion.Create(part.Region, part.View is HUDButton button ? button.Whole : part.View, away))];
    }

    void IInputHandler.EnableInput() => CanvasGroup.BlocksPointers = true;

    // Grey buttons would look as if something were wrong with them.
    void IInputHandler.DisableInput() => CanvasGroup.BlocksPointers = false;

    protected override void OnDestroyed()
    {
        if (_usual.Exists())
            _usual.ChangeStandIns(-1);
        if (_stage == null)
            return;
        _stage.InputDisableRequestHandler.UnregisterInputHandler(this);
        _stage.HUDRegionUpdater.HudRegions.RemoveAll(region => region.Object.GetInParents<HUDView>() == this);
    }

    private void ChangeStandIns(int change)
    {
        _standIns += change;
        Object.IsActive = _standIns == 0;
    }

    // The tools are switched on and off by the rail, and have no motion of their own.
    private static PaddingBox CreateFoldout((HUDRegionType Region, Component View)[] tools)
    {
        var arrow = IconButton("arrow", size: 44);
        var rail = Rail([.. tools.Select(tool => tool.View), arrow]);
        rail.Object.Add(new UIFoldout([.. tools.Select(tool => tool.View.Object.Add(new HUDRegion(tool.Region)))], arrow));
        return HUDRegion.Create(HUDRegionType.SettingsButtonFoldout, rail, Right);
    }
}
