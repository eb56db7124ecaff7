using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// The animations on the picture of a building: smoke, flags and animals, at the positions that are marked in the picture. Derived
/// classes draw them on the island and in the interface.
/// </summary>
public abstract class PictureAnimations<TChild> : Component
    where TChild : BuildingPictureChild
{
    private readonly List<TChild> _children = [];
    private string _picture = "";

    protected IReadOnlyList<TChild> Children => _children;

    protected abstract IGlobalSceneObjectPool<TChild> Pool { get; }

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

    protected virtual void Clear()
    {
        ReturnChildren();
        Object.DestroyChildren();
    }

    /// <param name="position">In pixels of the picture as it is shown on the island.</param>
    protected abstract void AddSmoke(Vector2 position);

    protected override void OnDestroyed() => ReturnChildren();

    // The pools may already have been destroyed at the end of the game.
    private void ReturnChildren()
    {
        if (GlobalObjectPools.IsAvailable)
            Pool.PushAll(_children);
        _children.Clear();
    }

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
        AddChild(position, [new AnimatedSpriteDefinition { Sprites = frames, FPS = 7 }], colour);

    private void AddInhabitant(Vector2 position, string kind)
    {
        // People cast a shadow; animals on roofs don't.
        if (Resources.Pictures.Contains($"{kind}-shadow"))
            AddFrames(position, [Resources.Pictures[$"{kind}-shadow"]], Colour.White);
        AddChild(position, InhabitantAnimations.GetSequences(kind), Colour.White);
    }

    private void AddChild(Vector2 position, IReadOnlyList<AnimatedSpriteDefinition> sequences, Colour colour)
    {
        var child = Pool.Pop(Object);
        child.Initialize(position, sequences, colour);
        _children.Add(child);
    }
}
