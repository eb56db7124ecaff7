using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A moving part of a building's picture, such as a flag or a gull.</summary>
public abstract class BuildingPictureChild(AnimatedSpriteBase animatedSprite) : Component, IObjectPoolElement
{
    private readonly AnimatedSpriteGroup _animation = animatedSprite.Object.Add(new AnimatedSpriteGroup(animatedSprite));

    /// <param name="position">In pixels of the picture as it is shown on the island.</param>
    /// <param name="sequences">The frame sequences, which are played in random order. All frames have the same size.</param>
    public void Initialize(Vector2 position, IReadOnlyList<AnimatedSpriteDefinition> sequences, Colour colour)
    {
        Place(position, sequences[0].Sprites[0], colour);
        _animation.SetAnimationDefinitions(sequences);
    }

    public void SetPaused(bool paused) => _animation.SetPaused(paused);

    public void Deinitialize() => _animation.SetAnimationDefinitions([]);

    protected abstract void Place(Vector2 position, Sprite firstFrame, Colour colour);
}

/// <summary>A moving part of a building on an island.</summary>
public sealed class BuildingSpriteChild : BuildingPictureChild
{
    private Colour _ownColour;

    private BuildingSpriteChild(SpriteRenderer renderer)
        : base(renderer.Object.Add(new AnimatedSprite(renderer))) =>
        Renderer = renderer;

    public SpriteRenderer Renderer { get; }

    public static BuildingSpriteChild Create()
    {
        var part = new SceneObject("Part");
        return part.Add(new BuildingSpriteChild(part.Add(new SpriteRenderer())));
    }

    /// <summary>Tints the part together with its building.</summary>
    public void SetColor(Colour colour) => Renderer.Colour = _ownColour * colour;

    protected override void Place(Vector2 position, Sprite firstFrame, Colour colour)
    {
        Transform.Position = new Vector3(position, 0);
        Renderer.Colour = _ownColour = colour;
        Renderer.ApplyMaterial(MaterialType.Sprite_Transparent);
    }
}

/// <summary>A moving part of a building in the interface.</summary>
public sealed class BuildingImageChild : BuildingPictureChild
{
    private readonly Image _image;

    private BuildingImageChild(Image image)
        : base(image.Object.Add(new AnimatedSpriteImage(image))) =>
        _image = image;

    public static BuildingImageChild Create()
    {
        var part = new SceneObject("Part", new UIRect());
        return part.Add(new BuildingImageChild(part.Add(new Image())));
    }

    protected override void Place(Vector2 position, Sprite firstFrame, Colour colour)
    {
        var rect = Object.Rect;
        rect.Pivot = firstFrame.Pivot;
        rect.Size = firstFrame.Size;
        rect.AnchoredPosition = position;
        (_image.Colour, _image.Material) = (colour, Material.Plain);
    }
}
