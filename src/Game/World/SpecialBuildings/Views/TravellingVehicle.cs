using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>A ship, plane or helicopter that travels between the islands.</summary>
public class TravellingVehicle : Component
{
    private const float FramesPerSecond = 14;

    // The distance on which an arriving ship turns round.
    private const float TurningDistance = 200;

    // The offset of the shadow for each unit of height.
    private static readonly Vector2 ShadowOffsetPerHeight = new(0.55f, -0.35f);

    private readonly string _key;
    private readonly Dictionary<string, IReadOnlyList<(Sprite Body, Sprite Shadow)>> _frames = [];
    private readonly SpriteRenderer _body, _shadow;
    private IReadOnlyList<(Sprite Body, Sprite Shadow)>? _turn;

    /// <param name="key">The beginning of the names of its pictures.</param>
    public TravellingVehicle(SceneObject parent, string key, float scale)
    {
        _key = key;
        var vehicle = new SceneObject(key, parent);
        (_shadow, _body) = (AddPicture("Shadow"), AddPicture("Body"));
        vehicle.Add(this);

        SpriteRenderer AddPicture(string name)
        {
            var picture = new SceneObject(name, vehicle);
            picture.Transform.Scale = new Vector2(scale);
            return picture.Add(new SpriteRenderer());
        }
    }

    /// <summary>All pictures of a ship that turns from the sea to its pier. A ship that arrives needs them.</summary>
    public IEnumerable<Sprite> TurningPictures => FindTurn().SelectMany(static frame => new[] { frame.Body, frame.Shadow });

    /// <param name="position">The position on the ground, relative to the parent.</param>
    /// <param name="height">The height above the ground.</param>
    public void Place(Vector2 position, float height, Vector2 heading, bool isRunning)
    {
        (Transform.Position, Transform.Scale) = (new Vector3(position, 0), Vector2.One);
        _body.Transform.Position = new Vector3(0, height, 0);
        _shadow.Transform.Position = new Vector3(ShadowOffsetPerHeight * height, 0);

        var frames = FindFrames(heading.Y > 0 ? heading.X > 0 ? "ne" : "nw" : heading.X > 0 ? "se" : "sw");
        Show(frames[isRunning ? (int)(Application.Current.Clock.Time * FramesPerSecond) % frames.Count : 0]);
    }

    /// <summary>
    /// Places a ship that arrives at its pier. It turns round at sea and goes astern for the last part, so that it can leave with its bow first.
    /// </summary>
    /// <param name="berth">The position at the pier, relative to the parent.</param>
    /// <param name="heading">The direction from the pier to the sea.</param>
    /// <param name="distance">The distance from the pier.</param>
    /// <param name="room">The distance from the pier at which the ship has turned.</param>
    public void PlaceArriving(Vector2 berth, Vector2 heading, float distance, float room)
    {
        // The pictures are drawn for piers that aren't mirrored.
        (Transform.Position, Transform.Scale) = (new Vector3(berth + (heading * distance), 0), new Vector2(heading.X > 0 ? 1 : -1, 1));
        var turn = FindTurn();
        Show(turn[(int)MathF.Round(Ease.InOut(Math.Clamp((distance - room) / TurningDistance, 0, 1)) * (turn.Count - 1))]);
    }

    public void SetMaterial(MaterialType type) => _body.ApplyMaterial(type);

    public void SetHidden(bool hidden) => _body.IsEnabled = _shadow.IsEnabled = !hidden;

    public void SetSortingOrder(int order) => (_shadow.SortingOrder, _body.SortingOrder) = (order, order + 1);

    /// <summary>Draws the vehicle in front of everything behind its tile, and behind everything in front of it.</summary>
    public void SortAmongBuildings(IsometricGridView grid)
    {
        var place = Transform.WorldPosition;
        SetSortingOrder(GridObjectBaseView.GetSortingOrder(grid.WorldPositionToGridPoint(new Vector2(place.X, place.Y)), GridSize.One));
    }

    public void SetAlpha(float alpha) => _body.Colour = _shadow.Colour = Colour.White.WithAlpha(alpha);

    private void Show((Sprite Body, Sprite Shadow) frame) => (_body.Sprite, _shadow.Sprite) = frame;

    private IReadOnlyList<(Sprite Body, Sprite Shadow)> FindTurn() =>
        _turn ??= [FindFrames("se")[0], .. FindFrames("se-sw"), FindFrames("sw")[0], .. FindFrames("sw-nw"), FindFrames("nw")[0]];

    private IReadOnlyList<(Sprite Body, Sprite Shadow)> FindFrames(string heading)
    {
        if (!_frames.TryGetValue(heading, out var frames))
        {
            var (name, pictures) = ($"{_key}-{heading}", Resources.Pictures);
            _frames[heading] = frames = [.. pictures.GetFrames(name).Zip(pictures.GetFrames($"{name}-shadow"))];
        }
        return frames;
    }
}
