using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>Makes a view of the game scene known: nothing else is needed.</summary>
public interface IGameView
{
    /// <summary>The lowest is added first.</summary>
    static abstract int Order { get; }

    static abstract void Add(GameStage stage);
}

/// <summary>
/// All that shows a running game: islands, map, HUD, popups and every <see cref="IGameView"/>. The game, its tests and the benchmarks
/// build the same one.
/// </summary>
public sealed class GameStage
{
    private static readonly (int Order, Action<GameStage> Add)[] Views =
    [
        .. FoundClasses.With(typeof(IGameView))
            .Select(type => ((int)type.GetProperty(nameof(IGameView.Order))!.GetValue(null)!, FoundClasses.GetMethod<Action<GameStage>>(type, nameof(IGameView.Add))))
            .OrderBy(view => view.Item1),
    ];

    /// <param name="world">Where the town is built.</param>
    /// <param name="screen">The canvas of the interface.</param>
    /// <param name="hasTown">Without one there are no islands and no map, only what lies over them.</param>
    public GameStage(Model model, SceneObject world, SceneObject screen, bool hasTown = true)
    {
        (Model, Game, World, Screen) = (model, model.Game!, world, screen);
        InputDisableRequestHandler = world.Add(new InputDisableRequestHandler());
        IslandInputLayerMask = world.Add(new IslandInputLayerMask());
        HUDRegionUpdater = world.Add(new HUDRegionUpdater());
        SceneLoader = screen.Add(new SceneLoader());
        IslandsManagerView = world.Add(new IslandsManagerView(Game.IslandsManager));
        HUD = new HUDView(screen);
        CinematicHUD = new CinematicHUD(screen);
        BehindPopups = new SceneObject("Behind popups", new UIRect(), screen);
        BehindPopups.Rect.Fill();
        PopupManagerView = new PopupManagerView(screen);
        CurrencyAnimationSpawner = new CurrencyAnimationSpawner(screen, Game, IslandsManagerView);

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

        // Last, because popups that are open already may need all others.
        PopupManagerView.Initialize(this);
    }

    public Model Model { get; }

    /// <summary>The game that this stage was built for, also when it has ended: an answer may come after a new session has begun.</summary>
    public Game Game { get; }

    public SceneObject World { get; }

    /// <summary>What is added here lies over everything, popups too.</summary>
    public SceneObject Screen { get; }

    /// <summary>What is added here lies over the HUD, but popups cover it.</summary>
    public SceneObject BehindPopups { get; }

    public InputDisableRequestHandler InputDisableRequestHandler { get; }

    public IslandInputLayerMask IslandInputLayerMask { get; }

    public HUDRegionUpdater HUDRegionUpdater { get; }

    public SceneLoader SceneLoader { get; }

    public IslandsManagerView IslandsManagerView { get; }

    /// <summary>None where there is no town.</summary>
    public WorldMapView? WorldMapView { get; }

    public HUDView HUD { get; }

    public CinematicHUD CinematicHUD { get; }

    public PopupManagerView PopupManagerView { get; }

    public CurrencyAnimationSpawner CurrencyAnimationSpawner { get; }
}
