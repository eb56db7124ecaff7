using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Backend;

/// <summary>The middle of a saved town, as large as a postcard.</summary>
internal sealed class SavedTownPicture : Component
{
    private const float Scale = 0.42f;

    // How far tall buildings reach above their place.
    private const float Reach = 400;

    private static readonly SurfaceStyle Water = (in brush, area) => brush.Fill(area, 6, Colour.Hex(0x4FC3EE), Colour.Hex(0x2A9CD8));

    private readonly Vector2 _size;

    public SavedTownPicture(Vector2 size)
    {
        _size = size;
        var area = Build.New("Photograph");
        area.Add(new Surface(Water));
        area.Add(new Mask { Radius = 6 });
        area.Add(this).Wide(size.X).High(size.Y);
    }

    public void Show(SavedTown town, string islandKey)
    {
        foreach (var child in Object.Children.ToList())
            child.Destroy();
        var middle = FindMiddle(town);
        var start = $"ground-{islandKey}-";
        foreach (var name in Resources.Pictures.Names.Where(name => name.StartsWith(start, StringComparison.Ordinal) && char.IsDigit(name[start.Length])))
            Put(name, -middle, isFlipped: false);
        foreach (var thing in town.Things)
        {
            var place = GetPlace(thing) - middle;
            if (!Resources.Pictures.Contains(thing.Picture)
                || Math.Abs(place.X) > (_size.X / 2 / Scale) + Reach || Math.Abs(place.Y) > (_size.Y / 2 / Scale) + Reach)
                continue;
            if (Resources.Pictures.Contains($"{thing.Picture}-shadow"))
                Put($"{thing.Picture}-shadow", place, thing.IsFlipped);
            Put(thing.Picture, place, thing.IsFlipped);
        }
    }

    private static Vector2 GetPlace(SavedObject thing) => IsometricProjection.GridPointToLocalPosition(new GridPoint(thing.Index));

    // Streets are where people built; before there are any, the middle of the island will do.
    private static Vector2 FindMiddle(SavedTown town)
    {
        var things = town.Things.Any(thing => thing.IsRoad) ? town.Things.Where(thing => thing.IsRoad) : town.Things;
        return things.Select(GetPlace).Aggregate(default(Vector2), Vector2.Add) / Math.Max(1, things.Count());
    }

    private void Put(string name, Vector2 place, bool isFlipped)
    {
        var sprite = Resources.Pictures[name];
        var picture = Build.Picture(sprite, sprite.Size.X * Scale, sprite.Size.Y * Scale);
        var toMiddle = (new Vector2(0.5f) - sprite.Pivot) * sprite.Size;
        if (isFlipped)
        {
            toMiddle.X = -toMiddle.X;
            picture.Transform.Scale = new Vector2(-1, 1);
        }
        var (x, y) = (((place.X + toMiddle.X) * Scale), (place.Y + toMiddle.Y) * Scale);

        // Places change sides with the language, pictures don't.
        this.With(picture, 0.5f, 0.5f, TextDirection.IsRightToLeft ? -x : x, -y);
    }
}
