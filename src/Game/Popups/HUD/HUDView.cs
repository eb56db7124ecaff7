using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Popups;

/// <summary>
/// The HUD over the town: the player's balances, the state of the town, and buttons for all features. Each <see cref="IHUDPart"/> is placed
/// in its corner, and becomes a region that can be hidden separately.
/// </summary>
public sealed class HUDView : Component, IInputHandler
{
    /// <summary>The gap between counters. It has room for their icons and plus signs, which project to the left.</summary>
    public const float CounterGap = 42;

    private const float Edge = 24;

    // The height of the settings button, so that the row keeps its height while the button is hidden.
    private const float CounterHeight = 68;

    // The vertical limits of the offers, between the counters and the buttons for building.
    private const float OffersTop = 118, OffersBottom = 190;

    private static readonly Vector2 Up = new(0, 130), Down = new(0, -240), Left = new(-150, 0), Right = new(130, 0);

    private static readonly (HUDPlacement Place, Func<GameStage, Component> Create)[] Parts =
    [
        .. TypeDiscovery.FindTypes(typeof(IHUDPart))
            .Select(type => ((HUDPlacement)type.GetProperty(nameof(IHUDPart.Place))!.GetValue(null)!, TypeDiscovery.GetFactory<GameStage, Component>(type)))
            .OrderBy(part => part.Item1.Order),
    ];

    private readonly HUDView? _replacedHUD;

    private GameStage? _stage;
    private int _replacementCount;

    /// <summary>Creates an empty HUD in front of everything that the screen already contains.</summary>
    /// <param name="flags">The flags with which requests disable its buttons.</param>
    /// <param name="insteadOf">The HUD that is hidden while this one exists.</param>
    public HUDView(SceneObject screen, InputHandlerFlags flags = InputHandlerFlags.DefaultHUD, HUDView? insteadOf = null)
    {
        (Flags, _replacedHUD) = (flags, insteadOf);
        FlyingPictureTargets = new CurrencyAnimatorTargetFinder { Priority = insteadOf == null ? -1 : 0 };
        _replacedHUD?.ChangeReplacementCount(1);
        var root = new SceneObject("HUD", new UIRect(), screen);
        root.Add(new SafeAreaRect { MaxAspect = SafeAreaRect.MaxHUDAspect });
        root.Add(CanvasGroup);
        root.Add(FlyingPictureTargets);
        root.Add(this);
    }

    public CanvasGroup CanvasGroup { get; } = new();

    /// <summary>The targets of flying pictures. Parts of the HUD add themselves here.</summary>
    public CurrencyAnimatorTargetFinder FlyingPictureTargets { get; }

    public InputHandlerFlags Flags { get; }

    /// <summary>Creates and adds all classes that implement <see cref="IHUDPart"/>.</summary>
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
                            Row(CounterGap, Take(HUDCorner.Wealth, Up)),
                            Spring(),
                            .. Take(HUDCorner.Title, Up).SelectMany(title => (Component[])[title, Spring()]),
                            Row(Near, Take(HUDCorner.City, Up)),
                        ]).High(CounterHeight),
                    Spring()),
                new Insets(Edge, 0, Edge, Edge))
            .Lay(Columns(Far, Take(HUDCorner.Offers, Left)), new Insets(Edge, OffersBottom, Edge, OffersTop))
            .Over(CreateFoldout([.. parts[HUDCorner.Tools]]), 1, 0, -17, 122)
            .Over(Row(Near, Take(HUDCorner.Building, Down)), 0, 1, Edge, -18)
            .Over(Row(Near, Take(HUDCorner.SideJobs, Down)), 1, 1, -Edge, -18);
        foreach (var bar in Object.GetInChildren<CurrencyBarView>())
            bar.MakePlusRegion();
        stage.HUDRegionUpdater.Add(Object.GetInChildren<HUDRegion>());
        Application.Current.StartRoutine(ScreenCanvas.FetchPictures(Object));

        Component[] Take(HUDCorner corner, Vector2 away) =>
            [.. parts[corner].Select(part => HUDRegion.Create(part.Region, part.View is HUDButton button ? button.ButtonWithCaption : part.View, away))];
    }

    void IInputHandler.EnableInput() => CanvasGroup.BlocksPointers = true;

    // Only ignores the pointers, because disabled buttons would turn grey.
    void IInputHandler.DisableInput() => CanvasGroup.BlocksPointers = false;

    protected override void OnDestroyed()
    {
        if (_replacedHUD.Exists())
            _replacedHUD.ChangeReplacementCount(-1);
        if (_stage == null)
            return;
        _stage.InputDisableRequestHandler.UnregisterInputHandler(this);
        _stage.HUDRegionUpdater.HudRegions.RemoveAll(static region => region.IsDestroyed);
    }

    private void ChangeReplacementCount(int change)
    {
        _replacementCount += change;
        Object.IsActive = _replacementCount == 0;
    }

    // The foldout animates the tools together, so their regions have no animations of their own.
    private static PaddingBox CreateFoldout((HUDRegionType Region, Component View)[] tools)
    {
        var arrow = IconButton("arrow", size: 44);
        var rail = Rail([.. tools.Select(tool => tool.View), arrow]);
        rail.Object.Add(new UIFoldout([.. tools.Select(tool => tool.View.Object.Add(new HUDRegion(tool.Region)))], arrow));
        return HUDRegion.Create(HUDRegionType.SettingsButtonFoldout, rail, Right);
    }
}
