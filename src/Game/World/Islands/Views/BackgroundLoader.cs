using System.Collections;
using System.Globalization;
using System.Numerics;
using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Shows the painted land of an island and its piers. The pivot of all pictures is the top corner of the island.</summary>
public sealed class BackgroundLoader : Component
{
    private const int AboveWater = Sea.SortingOrder + 1;

    private readonly Camera _camera;
    private readonly List<SpriteRenderer> _land = [];
    private readonly List<Sprite> _pictures = [];
    private bool _isGrainVisible;

    public BackgroundLoader(SceneObject stage, IslandSetup islandSetup, Camera camera)
    {
        _camera = camera;
        new SceneObject("Land", stage).Add(this);
        foreach (var (name, layer, sortingOrder) in FindPieces(islandSetup))
            Show(name, layer, sortingOrder);
    }

    /// <summary>The names of all pictures of an island's land, including the trees on small islets.</summary>
    public static IEnumerable<string> GetPictures(IslandSetup islandSetup) => FindPieces(islandSetup).SelectMany(static piece =>
        Resources.Pictures.GetMarks(piece.Name).Select(static mark => mark.Kind).Where(Resources.Pictures.Contains).Prepend(piece.Name));

    protected override void OnLateUpdate()
    {
        var isGrainVisible = _camera.GetPixelsPerUnit() > GroundGrain.MinPixelsPerUnit;
        if (isGrainVisible == _isGrainVisible)
            return;
        _isGrainVisible = isGrainVisible;
        foreach (var piece in _land)
            piece.Material = isGrainVisible ? GroundGrain.Material.Value : Material.Plain;
    }

    protected override void OnDestroyed() => _pictures.ForEach(static picture => picture.Texture.KeepsSmallCopy = false);

    // The land has a picture for each column and row, such as "ground-tarry-2-0". The names of piers and mountain peaks end with a tile.
    // Peaks are sorted like objects on that tile, so that they hide the buildings behind them.
    private static IEnumerable<(string Name, SortingLayer Layer, int SortingOrder)> FindPieces(IslandSetup islandSetup)
    {
        var start = $"ground-{islandSetup.Key}-";
        foreach (var name in Resources.Pictures.Names.Where(n => n.StartsWith(start, StringComparison.Ordinal)))
        {
            if (char.IsDigit(name[start.Length]))
                yield return (name, SortingLayer.Background, 0);
            else if (name.AsSpan(start.Length).StartsWith("pier"))
                yield return (name, SortingLayer.Background, AboveWater + (name.EndsWith("-shadow", StringComparison.Ordinal) ? 0 : 1));
            else if (name.AsSpan(start.Length).StartsWith("peak"))
                yield return (name, SortingLayer.GridObjects, GridObjectBaseView.GetSortingOrder(ReadTile(name), new GridSize(1, 1)));
        }
    }

    private static GridPoint ReadTile(string name)
    {
        var parts = name.Split('-');
        return new GridPoint(int.Parse(parts[^2], CultureInfo.InvariantCulture), int.Parse(parts[^1], CultureInfo.InvariantCulture));
    }

    private void Show(string name, SortingLayer layer, int sortingOrder)
    {
        var picture = Resources.Pictures[name];
        var isPier = layer == SortingLayer.Background && sortingOrder >= AboveWater;
        var piece = new SceneObject(name, Object).Add(new SpriteRenderer { Sprite = picture, SortingLayer = layer, SortingOrder = sortingOrder });
        if (!isPier)
            _land.Add(piece);
        picture.Texture.KeepsSmallCopy = true;
        _pictures.Add(picture);
        foreach (var mark in Resources.Pictures.GetMarks(name))
        {
            var place = new SceneObject(mark.Kind, Object);
            place.Transform.Position = new Vector3(mark.X, mark.Y, 0);
            if (mark.Kind == "crater")
                TownEffects.VolcanoSmoke.AddTo(place, Colour.White).SortingLayer = SortingLayer.BuildingPreview;
            else if (mark.Kind == "vent")
                TownEffects.Steam.AddTo(place, Colour.White).SortingLayer = SortingLayer.Shadows;
            else
                AddTrees(mark.Kind, place);
        }
    }

    // Adds the trees of a small islet. They are sorted like objects on tiles.
    private static void AddTrees(string picture, SceneObject place)
    {
        var trees = new GridObjectRendererGroup(place);
        trees.Show(picture);
        var corner = IsometricGridView.LocalPositionToGridPoint(new Vector2(place.Transform.Position.X, place.Transform.Position.Y));
        trees.SetSortingOrder(GridObjectBaseView.GetSortingOrder(corner, GridSize.One));
    }

    /// <summary>Ends when the pictures of the land are loaded.</summary>
    public IEnumerator LoadRoutine()
    {
        var pictures = IslandPreloader.Wait(_pictures);
        if (pictures.KeepWaiting)
            yield return pictures;
    }
}
