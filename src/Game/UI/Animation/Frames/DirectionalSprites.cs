namespace Harborside.Game.UI;

/// <summary>How something looks from one side, with the parts that belong to it.</summary>
public sealed record DirectionalSprite(AnimatedSpriteDefinition AnimatedSpriteDefinition, bool IsFlipped = false)
{
    public IReadOnlyList<AnimatedSpriteDefinition> ChildAnimatedSpriteDefinitions { get; init; } = [];
}

/// <summary>How something looks on its way, from as many sides as there are pictures.</summary>
/// <param name="Sprites">For equal parts of the circle, the first beginning at 0 degrees.</param>
public sealed record DirectionalSprites(IReadOnlyList<DirectionalSprite> Sprites)
{
    /// <param name="angle">Degrees.</param>
    public DirectionalSprite GetDirectionalSprite(float angle)
    {
        var turn = angle / 360;
        return Sprites[(int)((turn - MathF.Floor(turn)) * Sprites.Count) % Sprites.Count];
    }
}
