using System.Diagnostics;
using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.Social;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>
/// Runs the complete game and plays it with pointers, wheel and keys, through the same input queue that a window fills.
/// <see cref="Picture"/> saves screenshots if <see cref="ScreenshotWindow"/> draws.
/// </summary>
internal sealed class GameDriver : IDisposable
{
    // Frames from one point of a drag to the next.
    private const int StepsOfDrag = 10;

    // Frames until the clouds have parted and the camera rests. At the first visit it also shows the whole island.
    private const int AfterOpening = 150, AfterTour = 190;

    private static readonly TimeSpan PictureTimeout = TimeSpan.FromSeconds(20);

    private readonly TestTime _time;

    private readonly ScreenshotWindow _window;

    private readonly bool _hasServer;

    /// <param name="isBeginning">Whether to start with the introduction. Otherwise, it is skipped.</param>
    /// <param name="hasServer">Whether the embedded server runs, which offers the asset packs of events.</param>
    /// <param name="start">The date at which the game starts. The default is a Monday in January.</param>
    public GameDriver(int width = 1280, int height = 720, bool isBeginning = false, bool hasServer = false, DateTime? start = null)
    {
        _time = start is { } date ? new TestTime(date) : new TestTime();
        (_window, _hasServer) = (new ScreenshotWindow("town", width, height), hasServer);
        Enter();
        Frames(AfterTour);
        if (isBeginning)
            return;
        TestTutorials.SkipBeginning(Game);
        Frames(60);
        Click(Find<ReceiveRewardPopup>().CollectButton);
        Frames(60);
    }

    public Application Application => _time.Application;

    public Game Game => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;

    public Island Island => (Island)Game.IslandsManager.CurrentIsland!;

    public IslandsManagerView View => Application.Scenes.Find<IslandsManagerView>()!;

    public WorldMapView Map => Application.Scenes.Find<WorldMapView>()!;

    public IslandCameraOperatorView Camera => View.CurrentIslandView!.CameraOperatorView;

    public Vector2 Centre => Application.Screen.Size / 2;

    public void Frames(int count = 1) => _time.Frames(count);

    /// <summary>Advances the time in a single frame.</summary>
    public void Pass(double seconds) => _time.Pass(seconds);

    /// <summary>Converts a point of the screen to a position in the world.</summary>
    public Vector2 WorldAt(Vector2 point) => Camera.CameraToOperate.ScreenToWorld(point);

    public void Down(Vector2 point, int pointer = InputEvent.Mouse, PointerButton button = PointerButton.Left) =>
        Send(InputKind.PointerDown, point, pointer, button);

    public void Move(Vector2 point, int pointer = InputEvent.Mouse) => Send(InputKind.PointerMove, point, pointer);

    public void Up(Vector2 point, int pointer = InputEvent.Mouse, PointerButton button = PointerButton.Left) =>
        Send(InputKind.PointerUp, point, pointer, button);

    public void Wheel(Vector2 point, float notches) =>
        Application.Input.Add(new InputEvent(InputKind.Wheel) { Position = point, Amount = notches });

    /// <summary>Returns the first active component of a type.</summary>
    public T Find<T>()
        where T : Component =>
        FindAll<T>().First();

    public IEnumerable<T> FindAll<T>()
        where T : Component =>
        Application.Scenes.FindAll<T>().Where(view => view.Object.IsActiveInScene);

    /// <summary>Returns the card of a building in the shop. If there are two, the first one is the one that can be bought.</summary>
    public BuildingShopItemView FindCard(string key)
    {
        var name = Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!.LocalizedName;
        return FindAll<BuildingShopItemView>().First(card => card.BuildingImage.Card.Name.LocalizedString == name);
    }

    /// <summary>Clicks the centre of a view, and waits a second for the reaction.</summary>
    public void Click(Component view) => Click(PointOn(view));

    public Vector2 PointOn(Component view) =>
        view.Object.GetInParents<Canvas>()!.Camera!.WorldToScreen(new Vector3(view.Object.Rect.ToWorld(view.Object.Rect.Rect.Centre), 0));

    /// <summary>Clicks an object of the island.</summary>
    public void Click(IGridObject gridObject) => Click(PointOn(gridObject));

    /// <summary>
    /// Returns a point of the screen where no balloon, walker or other building hides an object of the island, or its ribbon if it is a
    /// finished construction.
    /// </summary>
    public Vector2 PointOn(IGridObject gridObject)
    {
        const int Points = 12;
        var foot = ScreenAt(gridObject.Area.Center);
        var view = View.CurrentIslandView!.IsometricGridView.GetGridObjectView(gridObject);

        // Other buildings may hide the whole building, but never the ribbon.
        if (gridObject is IBuilding { State: BuildingState.WaitingForConstructionFinish }
            && view?.Object.Get<OverlayLink>()?.OverlayParent.Object.GetInChildren<OpeningBannerOverlay>().FirstOrDefault()
                is { IsLive: true, Banner: var ribbon })
        {
            return Camera.CameraToOperate.WorldToScreen(new Vector3(ribbon.ToWorld(ribbon.Rect.Centre), 0));
        }

        var picture = view?.RendererGroup?.MainRenderer.Bounds ?? default;
        var roof = Camera.CameraToOperate.WorldToScreen(new Vector3(picture.Centre.X, picture.Top, 0));
        var aside = Camera.CameraToOperate.WorldToScreen(new Vector3(picture.Right, picture.Top, 0)) - roof;
        float[] sides = [0, -0.4f, 0.4f, -0.7f, 0.7f];
        return sides.SelectMany(side => Enumerable.Range(0, Points).Select(number => Vector2.Lerp(foot, roof, (float)number / Points) + (aside * side)))
            .FirstOrDefault(IsVisible, foot);

        bool IsVisible(Vector2 point)
        {
            List<Hit> hits = [];
            Application.Events.FindHits(point, hits);
            return view != null && hits.FirstOrDefault().Object?.GetInParents<GridObjectView>() == view;
        }
    }

    /// <summary>Converts a position on the island to a point of the screen.</summary>
    public Vector2 ScreenAt(GridPoint position) =>
        Camera.CameraToOperate.WorldToScreen(new Vector3(View.CurrentIslandView!.IsometricGridView.GridPointToWorldPosition(position), 0));

    public void Click(Vector2 point)
    {
        Move(point);
        Frames();
        Down(point);
        Frames();
        Up(point);
        Frames(60);
    }

    /// <summary>Presses the first point for longer than a click, then drags to the others.</summary>
    public void Drag(params ReadOnlySpan<Vector2> points)
    {
        Down(points[0]);
        Frames(36);
        for (var step = 0; step <= (points.Length - 1) * StepsOfDrag; step++)
        {
            var from = step / StepsOfDrag;
            Move(Vector2.Lerp(points[from], points[Math.Min(from + 1, points.Length - 1)], (float)(step % StepsOfDrag) / StepsOfDrag));
            Frames();
        }
        Up(points[^1]);
        Frames(30);
    }

    /// <summary>Starts to place a building, as after buying it in the shop.</summary>
    public void StartPlacing(string key, Currency price, int durationSeconds = 0, bool allowBuildMore = false)
    {
        BuildingPlacement.StartBuildingBuilder(Game.PopupManager, Game.IslandsManager, new ShopBuildingBuilderRequest(
            Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!, new ManualBuildingImageData(-1, 0), price, durationSeconds, allowBuildMore));
        Frames(60);
    }

    /// <summary>Places a building without the shop. Its construction gives no experience, so that no level-up popup opens.</summary>
    public Building Build(string key, int u, int v, bool instant = true)
    {
        var properties = Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        IBuilding? built = null;
        Island.BuyBuilding(
            properties, new GridArea(new GridIndex(u, v), properties.Size), Currency.Invalid, instant, isNewBuilding: true, isFlipped: false,
            BuildingObtainSource.Initial, building => built = building);
        return (Building)built!;
    }

    /// <summary>Places a building that is in use at once.</summary>
    public Building Open(string key, int u, int v)
    {
        var building = Build(key, u, v);
        building.FinishConstruction(isNewBuilding: false);
        return building;
    }

    /// <summary>Visits a player, and opens the first of their islands on the world map.</summary>
    public void Visit(string userId)
    {
        Game.SocialFeaturesManager.VisitingModule.StartVisiting(userId);
        Polling.Until(() => Game.IslandsManager.IsVisiting && !View.IsLoading, () => Frames(15));
        Game.IslandsManager.OpenIsland(Game.IslandsManager.VisitingIslands[0]);
        Polling.Until(() => !View.IsLoading, () => Frames(15));
    }

    /// <summary>Closes the popups of new levels and ends the tutorials that follow them.</summary>
    public void CloseInterruptions()
    {
        for (var interruption = 0; interruption < 12; interruption++)
        {
            Frames(40);
            Game.PopupManager.CloseAllPopups(instant: true);
            Game.TutorialManager.QuitTutorial();
        }
        Frames(2);
    }

    /// <summary>Draws one frame and saves it as a screenshot. The other frames aren't drawn.</summary>
    public void Picture(string name)
    {
        Application.IsDrawing = true;
        _time.Pass(0);
        // The time limit of the wait itself has no effect, because the game's clock stands still here.
        var (wait, start) = (new WaitForScreenPictures(longestSeconds: 1), Stopwatch.GetTimestamp());
        _time.Await(() => !wait.KeepWaiting || Stopwatch.GetElapsedTime(start) > PictureTimeout);
        _window.Save(Application, name);
        Application.IsDrawing = false;
    }

    /// <summary>The player quits and comes back another time.</summary>
    public void Restart(TimeSpan later)
    {
        _time.Restart(later);
        Enter();
    }

    /// <summary>The player changes the clock of the computer.</summary>
    public void ChangeDate(TimeSpan by) => _time.Device.UtcNow += by;

    /// <summary>Minimises the game for some time. After hours, the game starts a new session by itself.</summary>
    public void Minimise(TimeSpan time)
    {
        _time.Minimise(time);
        _time.AwaitScene("Game");
        WaitUntilLoaded();
    }

    public void Dispose()
    {
        _time.Dispose();
        _window.Dispose();
    }

    private void Enter()
    {
        _window.Open(Application);
        if (_hasServer)
            ServerAddresses.Current.UseEmbeddedServer();
        _time.EnterTown();
        WaitUntilLoaded();
    }

    // A session that ended on the map begins there, without an island.
    private void WaitUntilLoaded()
    {
        _time.Await(() => View.CurrentIslandView != null || Game.IslandsManager.CurrentIsland == null);
        Application.IsDrawing = false;
        Frames(AfterOpening);
    }

    private void Send(InputKind kind, Vector2 point, int pointer, PointerButton button = PointerButton.Left) =>
        Application.Input.Add(new InputEvent(kind) { Position = point, Pointer = pointer, Button = button });
}
