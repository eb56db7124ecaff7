using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>A chest with its lid at any height. It stands on the middle of its rectangle.</summary>
public sealed class ChestPicture : Graphic
{
    // The last picture shows the lid a little too far back.
    private const int Pictures = 7, OpenPicture = 5;

    private Sprite[] _pictures = [];
    private int _shown;

    public ChestPicture() => CatchesPointer = true;

    /// <inheritdoc cref="ChestMotion.Lid"/>
    public float Lid
    {
        set => Set(ref _shown, Math.Clamp((int)MathF.Round(value * OpenPicture), 0, Pictures - 1));
    }

    /// <summary>Returns all pictures that it will show. Fetched beforehand, the lid doesn't flicker when it first moves.</summary>
    public IReadOnlyList<Sprite> Show(TreasureChestType type)
    {
        Change();
        return _pictures = [.. Enumerable.Range(0, Pictures).Select(lid => Resources.Pictures[$"chest-{type}-{lid}".ToLowerInvariant()])];
    }

    public override bool IsHit(System.Numerics.Vector2 point) => _pictures.Length > 0 && _pictures[_shown].Bounds.Contains(point);

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        if (_pictures.Length > 0)
            mesh.AddRect(_pictures[_shown].Texture, _pictures[_shown].Bounds, _pictures[_shown].Uv, Colour);
    }
}
