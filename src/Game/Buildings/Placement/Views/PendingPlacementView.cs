using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Marks the planned position of a building while the player builds a road to it.</summary>
public sealed class PendingPlacementView : Component, IGameView
{
    private readonly GameStage _stage;
    private SceneObject? _marker;

    private PendingPlacementView(GameStage stage)
    {
        _stage = stage;
        var carrier = stage.Game.IslandsManager.PendingPlacement;
        Listen(UpdateMark, on => carrier.PlannedAreaChangedEvent += on, on => carrier.PlannedAreaChangedEvent -= on);
    }

    public static int Order => 117;

    public static void Add(GameStage stage) => stage.World.Add(new PendingPlacementView(stage));

    private void UpdateMark()
    {
        _marker?.Destroy();
        _marker = null;
        if (_stage.Game.IslandsManager.PendingPlacement.Place is not { } place || _stage.IslandsManagerView.CurrentIslandView is not { } island)
            return;
        _marker = new SceneObject("Place", island.Object);
        _marker.Transform.WorldPosition = new Vector3(island.IsometricGridView.GridIndexToWorldPosition(place.Index), 0);
        new PlacingTiles(_marker).Show(place, static _ => true);
    }
}
