using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// The animations on the picture of a building: smoke, flags and animals, at the positions that are marked in the picture. Derived
/// classes draw them on the island and in the interface.
/// </summary>
public abstract class PictureAnimations : Component
{
    private string _picture = "";

    /// <param name="picture">The picture of the building, or an empty string to remove all animations.</param>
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

    /// <param name="position">In pixels of the picture as it is shown on the island. The same applies to <see cref="AddSmoke"/>.</param>
    /// <param name="firstFrame">The first frame. All frames have the same size.</param>
    protected abstract AnimatedSpriteBase AddSprite(Vector2 position, Sprite firstFrame, Colour colour);

    protected abstract void AddSmoke(Vector2 position);

    private void Add(PictureMark mark)
    {
        var (position, colour) = (new Vector2(mark.X, mark.Y), Colour.Hex(mark.Colour));
        switch (mark.Kind)
        {
            case "flag":
                AddFrames(position, Resources.Pictures.GetFrames("effect-flag"), colour);
                break;
            case "smoke":
                AddSmoke(position);
                break;

            // LampLight draws the lamps, in the dark.
            case "glow":
                break;
            default:
                AddInhabitant(position, mark.Kind);
                break;
        }
    }

    private void AddFrames(Vector2 position, IReadOnlyList<Sprite> frames, Colour colour) =>
        AddSprite(position, frames[0], colour).Definition = new AnimatedSpriteDefinition { Sprites = frames, FPS = 7 };

    private void AddInhabitant(Vector2 position, string kind)
    {
        // People cast a shadow; animals on roofs don't.
        if (Resources.Pictures.Contains($"{kind}-shadow"))
            AddFrames(position, [Resources.Pictures[$"{kind}-shadow"]], Colour.White);
        var sequences = InhabitantAnimations.GetSequences(kind);
        var animation = AddSprite(position, sequences[0].Sprites[0], Colour.White);
        animation.Object.Add(new AnimatedSpriteGroup(animation, sequences));
    }
}
