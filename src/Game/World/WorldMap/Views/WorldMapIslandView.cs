using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>An island on the world map. Clicking it opens the island, or the popup that explains how to unlock it.</summary>
public sealed class WorldMapIslandView : WorldMapObjectView, IInputHandler
{
    private const float SelectionDuration = 0.6f;

    // Above the clouds.
    private const float MarkerHeight = 175;

    private readonly IslandsManager _islandsManager;
    private readonly PopupManager _popupManager;
    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private readonly WorldMapCameraOperatorView _cameraOperatorView;
    private readonly Island _island;

    // A question mark above the clouds that hide the island.
    private readonly SceneObject _marker;
    private bool _isInputDisabled;

    /// <param name="land">The parent object of all islands.</param>
    /// <param name="signs">The canvas above the islands, for their signs.</param>
    internal WorldMapIslandView(GameStage stage, WorldMapCameraOperatorView camera, SceneObject land, SceneObject signs, MapIsland place)
        : base(place.Clouds)
    {
        _islandsManager = stage.Game.IslandsManager;
        _popupManager = stage.Game.PopupManager;
        _cameraOperatorView = camera;
        _inputDisableRequestHandler = stage.InputDisableRequestHandler;
        _island = _islandsManager.GetIsland(place.Id)!;
        WorldMapIsland = stage.Game.WorldMap.GetIsland(place.Id)!;

        var island = new SceneObject($"{place.Id}", land);
        island.Transform.Position = new Vector3(place.Place, 0);
        var name = IslandSpriteAssetCollection.GetName(place.Id);
        var pictures = new GridObjectRendererGroup(island);
        pictures.Show(name);
        island.Add(new PolygonCollider { Paths = [Resources.Pictures.GetClickableArea(name)], Renderer = pictures.MainRenderer });
        island.Add(new Button { TakesFocus = false }).Clicked += OnIslandClicked;
        Sign = new WorldMapSign(signs, place.Sign, _island.IslandName, OnIslandClicked);
        _marker = AddMarker(signs, place.Place);
        foreach (var way in WorldMapLayout.Connections)
            WorldMapPortalBuildingView.Add(land, _islandsManager, _island, way);

        _inputDisableRequestHandler.RegisterInputHandler(this);
        Listen<Action<IslandId, IslandLockState>>(
            (_, _) => UpdateVisuals(), on => _island.LockStateChangedEvent += on, on => _island.LockStateChangedEvent -= on);
        island.Add(this);
        SetVisible(WorldMapIsland.HasBeenRevealed);
        UpdateVisuals();
    }

    public IslandId IslandId => _island.IslandId;

    public WorldMapSign Sign { get; }

    /// <summary>The part of the map to which tutorials can point.</summary>
    public Component MaskTransform => Sign;

    public WorldMapIsland WorldMapIsland { get; }

    /// <summary>The island that was shown during the last visit to a friend; null before the first visit.</summary>
    public WorldMapIsland? WorldMapVisitingIsland { get; private set; }

    public InputHandlerFlags Flags => InputHandlerFlags.WorldMapInput;

    public void EnableInput() => _isInputDisabled = false;

    public void DisableInput() => _isInputDisabled = true;

    public override void SetVisible(bool isVisible)
    {
        _marker.IsActive = !isVisible;
        Sign.Object.IsActive = isVisible;
        if (isVisible)
            Sign.Enter();
        base.SetVisible(isVisible);
    }

    /// <summary>Shows the island during a visit to a friend, if the player has already revealed it on their own map.</summary>
    public void SetVisitingWorldMapIsland(WorldMapIsland worldMapIsland)
    {
        WorldMapVisitingIsland = worldMapIsland;
        SetVisible(worldMapIsland.HasBeenRevealed);
    }

    /// <summary>Moves the camera to the island, and opens the popup that explains how to unlock it.</summary>
    public void SelectIsland()
    {
        if (_islandsManager.IsVisiting)
            return;
        _cameraOperatorView.ScrollAndZoomTo(Object, null, WorldMapCameraOperatorView.SoftCenterZoom, SelectionDuration);
        _popupManager.RequestSinglePopup(new IslandPopupRequest(IslandId));
    }

    /// <summary>Shows whether the island is locked. During a visit, the islands are those of the visited player.</summary>
    public void UpdateVisuals() => Sign.IsLocked = !_islandsManager.IsUnlocked(IslandId);

    protected override void OnDestroyed() => _inputDisableRequestHandler.UnregisterInputHandler(this);

    private static SceneObject AddMarker(SceneObject signs, Vector2 position)
    {
        var marker = Build.Picture(Resources.Pictures["ui-balloon"], 110, 110).With(Build.Icon("question", 66), 0.5f, 0.42f).Object;
        marker.SetParent(signs);
        marker.Rect.AnchoredPosition = position;
        marker.Rect.Position = marker.Rect.Position with { Z = -MarkerHeight };
        marker.Add(new Tweener(Tween.Shift(new Vector2(0, -7), new Vector2(0, 7)).Over(2.2f, Ease.ThereAndBack))
        {
            Loop = true,
            PlayOnStart = true,
        });
        return marker;
    }

    private void OnIslandClicked()
    {
        if (_isInputDisabled || !IsVisible || _cameraOperatorView.Interacting)
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_islandsManager.IsUnlocked(IslandId))
            _islandsManager.OpenIsland(_islandsManager.GetBaseIsland(IslandId)!);
        else
            SelectIsland();
    }
}
