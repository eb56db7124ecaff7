using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Backend;

/// <summary>Draws the middle of a saved town for a postcard.</summary>
internal sealed class SavedTownPicture : Component
{
    private const float Scale = 0.42f;

    // Objects so far outside the picture are drawn too, because tall buildings extend into it.
    private const float Margin = 400;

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
        var prefix = $"ground-{islandKey}-";
        foreach (var name in Resources.Pictures.Names.Where(name => name.StartsWith(prefix, StringComparison.Ordinal) && char.IsDigit(name[prefix.Length])))
            Put(name, -middle, isFlipped: false);
        foreach (var saved in town.Objects)
        {
            var position = GetPosition(saved) - middle;
            if (!Resources.Pictures.Contains(saved.Picture)
                || Math.Abs(position.X) > (_size.X / 2 / Scale) + Margin || Math.Abs(position.Y) > (_size.Y / 2 / Scale) + Margin)
                continue;
            if (Resources.Pictures.Contains($"{saved.Picture}-shadow"))
                Put($"{saved.Picture}-shadow", position, saved.IsFlipped);
            Put(saved.Picture, position, saved.IsFlipped);
        }
    }

    private static Vector2 GetPosition(SavedObject saved) => IsometricProjection.GridPointToLocalPosition(new GridPoint(saved.Index));

    // The average position of all roads, or of all objects if there are no roads.
    private static Vector2 FindMiddle(SavedTown town)
    {
        var objects = town.Objects.Any(saved => saved.IsRoad) ? town.Objects.Where(saved => saved.IsRoad) : town.Objects;
        return objects.Select(GetPosition).Aggregate(default(Vector2), Vector2.Add) / Math.Max(1, objects.Count());
    }

    private void Put(string name, Vector2 position, bool isFlipped)
    {
        var sprite = Resources.Pictures[name];
        var picture = Build.Picture(sprite, sprite.Size.X * Scale, sprite.Size.Y * Scale);
        var toCentre = (new Vector2(0.5f) - sprite.Pivot) * sprite.Size;
        if (isFlipped)
        {
            toCentre.X = -toCentre.X;
            picture.Transform.Scale = new Vector2(-1, 1);
        }
        var (x, y) = (((position.X + toCentre.X) * Scale), (position.Y + toCentre.Y) * Scale);

        // With() mirrors positions in languages that are written from right to left. A town must not be mirrored.
        this.With(picture, 0.5f, 0.5f, TextDirection.IsRightToLeft ? -x : x, -y);
    }
}
