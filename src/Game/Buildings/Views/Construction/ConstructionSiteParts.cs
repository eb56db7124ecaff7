using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The floor, the crane and the scaffolds of a building site. Its tiles count from the front corner: u grows to the upper right, v to the
/// upper left.
/// </summary>
internal sealed class ConstructionSiteParts
{
    /// <summary>The number of stages in which a piece of scaffolding is built.</summary>
    public const int ScaffoldingFrameCount = 3;

    private const float StoreyHeight = 25;
    private const int CentreFloorCount = 4;
    private const int SingleFloorCount = 2;

    private static readonly string[] FloorVariations = ["", "-b", "-c", "-d"];

    private readonly SceneObject _root;
    private readonly GridSize _size;
    private readonly string _floorKind;
    private readonly int _sortingOrder;
    private readonly SceneObject _floor;
    private readonly List<(SpriteRenderer Picture, Sprite[] Stages)> _scaffolds = [];

    /// <param name="isAfloat">Whether the building site is on water.</param>
    /// <param name="pictureOrder">The sorting order of the building's picture, which is between the scaffolds.</param>
    public ConstructionSiteParts(SceneObject root, GridSize size, bool isAfloat, int layers, int sortingOrder, int pictureOrder)
    {
        _root = root;
        _size = size;
        _floorKind = isAfloat ? "-afloat" : "";
        _sortingOrder = sortingOrder;
        _floor = new SceneObject("Floor", root);
        AddFloor();
        for (var layer = 0; layer < layers; layer++)
        {
            for (var v = size.V - 1; v >= 0; v--)
                AddScaffold("ne", size.U - 1, v, layer, sortingOrder + 1);
            for (var u = size.U - 1; u >= 0; u--)
                AddScaffold("se", u, 0, layer, pictureOrder + 2);
            for (var v = 0; v < size.V; v++)
                AddScaffold("sw", 0, v, layer, pictureOrder + 3);
            for (var u = 0; u < size.U; u++)
                AddScaffold("nw", u, size.V - 1, layer, sortingOrder + 2);
        }
        ScaffoldsPerLayer = _scaffolds.Count / layers;
    }

    public int ScaffoldCount => _scaffolds.Count;

    public int ScaffoldsPerLayer { get; }

    public void RemoveFloor() => _floor.IsActive = false;

    /// <param name="stage">If negative, the piece is hidden.</param>
    public void SetStage(int scaffold, int stage)
    {
        var (picture, stages) = _scaffolds[scaffold];
        picture.IsEnabled = stage >= 0;
        if (stage >= 0)
            picture.Sprite = stages[stage];
    }

    private void AddFloor()
    {
        if (_size is { U: 1, V: 1 })
        {
            AddFloorTile("single" + PickVariation(SingleFloorCount), 0, 0);
            return;
        }
        for (var u = 0; u < _size.U; u++)
        {
            for (var v = 0; v < _size.V; v++)
                AddFloorTile(GetEdge(u, v) is { Length: > 0 } edge ? edge : "centre" + PickVariation(CentreFloorCount), u, v);
        }
        // The crane stands behind the building and is higher.
        var crane = Add(_root, "yardCrane", _size.U - 1, _size.V - 1, 0, _sortingOrder + 1);
        crane.Object.Add(new SpriteRenderer { Sprite = Resources.Pictures["yardCrane-shadow"], SortingLayer = SortingLayer.Shadows });
    }

    private static string PickVariation(int count) => FloorVariations[GameRandom.Shared.Next(0, count)];

    private void AddFloorTile(string name, int u, int v) => Add(_floor, $"yardFloor-{name}{_floorKind}", u, v, 0, _sortingOrder);

    /// <summary>Returns the compass direction of the edge at which a tile lies, such as "ne", or an empty string for other tiles.</summary>
    private string GetEdge(int u, int v)
    {
        var (isBack, isFront) = (u == _size.U - 1, u == 0);
        var (isLeft, isRight) = (v == _size.V - 1, v == 0);
        return (isBack, isFront, isLeft, isRight) switch
        {
            (true, _, true, _) => "n",
            (true, _, _, true) => "e",
            (_, true, _, true) => "s",
            (_, true, true, _) => "w",
            (true, _, _, _) => "ne",
            (_, true, _, _) => "sw",
            (_, _, true, _) => "nw",
            (_, _, _, true) => "se",
            _ => "",
        };
    }

    private void AddScaffold(string side, int u, int v, int layer, int sortingOrder)
    {
        var stages = new Sprite[ScaffoldingFrameCount];
        for (var stage = 0; stage < ScaffoldingFrameCount; stage++)
            stages[stage] = Resources.Pictures[$"scaffold-{side}-{stage + 1}"];
        var picture = Add(_root, $"scaffold-{side}-1", u, v, layer, sortingOrder);
        picture.IsEnabled = false;
        _scaffolds.Add((picture, stages));
    }

    private static SpriteRenderer Add(SceneObject parent, string picture, int u, int v, int layer, int sortingOrder)
    {
        var tile = IsometricGridView.ElementSize / 2;
        var piece = new SceneObject(picture, parent);
        piece.Transform.Position = new Vector3((u - v) * tile.X, ((u + v) * tile.Y) + (layer * StoreyHeight), u + v - (layer * 0.1f));
        return piece.Add(new SpriteRenderer { Sprite = Resources.Pictures[picture], SortingOrder = sortingOrder });
    }
}
