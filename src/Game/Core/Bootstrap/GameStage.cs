using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>A view of the game scene. Implementations are found by reflection.</summary>
public interface IGameView
{
    /// <summary>Views with lower values are added first.</summary>
    static abstract int Order { get; }

    static abstract void Add(GameStage stage);
}

/// <summary>
/// All views of a running game: islands, world map, HUD, popups and every <see cref="IGameView"/>. The game, its tests and its benchmarks
/// all use this class.
/// </summary>
public sealed class GameStage
{
    private static readonly (int Order, Action<GameStage> Add)[] Views =
    [
        .. TypeDiscovery.FindTypes(typeof(IGameView))
            .Select(
                type => ((int)type.GetProperty(nameof(IGameView.Order))!.GetValue(null)!, TypeDiscovery.GetMethod<Action<GameStage>>(
                    type, nameof(IGameView.Add))))
            .OrderBy(view => view.Item1),
    ];

    /// <param name="world">The parent of the islands and the world map.</param>
    /// <param name="screen">The canvas of the interface.</param>
    /// <param name="hasTown">Whether to create views for islands and the world map, or only the interface.</param>
    public GameStage(Model model, SceneObject world, SceneObject screen, bool hasTown = true)
    {
        Model = model;
        Game = model.Game!;
        World = world;
        Screen = screen;
        new SceneObject("Timing", world).Add(new TimingView()).Initialize(Game.Timing);
        InputDisableRequestHandler = world.Add(new InputDisableRequestHandler());
        IslandInputLayerMask = world.Add(new IslandInputLayerMask());
        HUDRegionUpdater = world.Add(new HUDRegionUpdater());
        SceneLoader = screen.Add(new SceneLoader());
        IslandsManagerView = world.Add(new IslandsManagerView(Game.IslandsManager));
        RewardDistributorView = world.Add(new RewardDistributorView(Game.Balance, Game.BuildingsManager));
        HUD = new HUDView(screen);
        CinematicHUD = new CinematicHUD(screen);
        BehindPopups = new SceneObject("Behind popups", new UIRect(), screen);
        BehindPopups.Rect.Fill();
        PopupManagerView = new PopupManagerView(screen);
        CurrencyAnimationSpawner = new CurrencyAnimationSpawner(screen, Game, IslandsManagerView);

        // Otherwise gains wouldn't reach the HUD before its first frame, which comes late if the scene begins during a visit or on an event
        // island: after the player has changed the language there.
        CurrencyAnimationSpawner.RegisterCurrencyAnimationTargetFinder(HUD.FlyingPictureTargets);

        if (hasTown)
        {
            IslandsManagerView.Initialize(new IslandViewDependencies(
                Game.Timing, Game.InputFilters, new GridTileViewDependencies(Game), InputDisableRequestHandler, IslandInputLayerMask,
                HUDRegionUpdater, PopupManagerView, CinematicHUD));
            WorldMapView = new WorldMapView(this);
        }
        HUD.Fill(this);
        foreach (var (_, add) in Views)
            add(this);

        // Initialized last, because popups that are already open may need all other views.
        PopupManagerView.Initialize(this);
    }

    public Model Model { get; }

    /// <summary>
    /// The game for which the stage was created. It stays the same after that game has ended, because a server may respond only after a new
    /// session has begun.
    /// </summary>
    public Game Game { get; }

    public SceneObject World { get; }

    /// <summary>Objects that are added here are in front of everything, including popups.</summary>
    public SceneObject Screen { get; }

    /// <summary>Objects that are added here are in front of the HUD, but behind popups.</summary>
    public SceneObject BehindPopups { get; }

    public InputDisableRequestHandler InputDisableRequestHandler { get; }

    public IslandInputLayerMask IslandInputLayerMask { get; }

    public HUDRegionUpdater HUDRegionUpdater { get; }

    public SceneLoader SceneLoader { get; }

    public IslandsManagerView IslandsManagerView { get; }

    /// <summary>Null if the stage was created without a town.</summary>
    public WorldMapView? WorldMapView { get; }

    public RewardDistributorView RewardDistributorView { get; }

    public HUDView HUD { get; }

    public CinematicHUD CinematicHUD { get; }

    public PopupManagerView PopupManagerView { get; }

    public CurrencyAnimationSpawner CurrencyAnimationSpawner { get; }
}
