using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// What moves on the picture of a building: smoke, flags, lamps and animals, wherever the picture asks for them. It is the same on the
/// island and in windows; only who draws it differs.
/// </summary>
public abstract class PictureLife : Component
{
    private string _picture = "";

    /// <param name="picture">Nothing for no life at all.</param>
    public void Show(string picture)
    {
        if (_picture == picture)
            return;
        _picture = picture;
        Clear();
        foreach (var mark in Resources.Pictures.GetMarks(picture))
            Add(mark);
    }

    protected virtual void Clear() => Object.DestroyChildren();

    /// <summary>A place that is measured as the picture is on the island.</summary>
    protected abstract SceneObject AddPlace(string name, Vector2 position);

    /// <param name="look">All frames of an animation are as large as this one.</param>
    protected abstract AnimatedSpriteBase AddSprite(SceneObject place, Sprite look, Colour colour);

    protected abstract void AddEffect(SceneObject place, TownEffect effect, Colour colour);

    private void Add(PictureMark mark)
    {
        var (place, colour) = (AddPlace(mark.Kind, new Vector2(mark.X, mark.Y)), Colour.Hex(mark.Colour));
        switch (mark.Kind)
        {
            case "flag":
                var cloth = Resources.Pictures.GetFrames("effect-flag");
                AddSprite(place, cloth[0], colour).Definition = new AnimatedSpriteDefinition { Sprites = cloth, FPS = 7 };
                break;
            case "glow":
                AddEffect(place, TownEffects.Beacon, colour);
                break;
            case "gull" or "cat":
                var habits = PictureAnimals.GetHabits(mark.Kind);
                place.Add(new AnimatedSpriteGroup(AddSprite(place, habits[0].Sprites[0], colour), habits));
                break;
            default:
                AddEffect(place, TownEffects.ChimneySmoke, Colour.White);
                break;
        }
    }
}
