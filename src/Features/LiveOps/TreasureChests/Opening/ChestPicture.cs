using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Draws a chest with its lid at any position. The chest stands on the centre of its rectangle.</summary>
public sealed class ChestPicture : Graphic
{
    // The pictures after OpenPicture show the lid swinging beyond its open position.
    private const int Pictures = 7, OpenPicture = 5;

    private Sprite[] _pictures = [];
    private int _index;

    public ChestPicture() => CatchesPointer = true;

    /// <inheritdoc cref="ChestMotion.Lid"/>
    public float Lid
    {
        set => Set(ref _index, Math.Clamp((int)MathF.Round(value * OpenPicture), 0, Pictures - 1));
    }

    /// <summary>
    /// Shows a type of chest. Returns all of its pictures, so that the caller can wait for them and the lid doesn't flicker when it first
    /// moves.
    /// </summary>
    public IReadOnlyList<Sprite> Show(TreasureChestType type)
    {
        Change();
        return _pictures = [.. Enumerable.Range(0, Pictures).Select(lid => Resources.Pictures[$"chest-{type}-{lid}".ToLowerInvariant()])];
    }

    public override bool IsHit(System.Numerics.Vector2 point) => _pictures.Length > 0 && _pictures[_index].Bounds.Contains(point);

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        if (_pictures.Length > 0)
            mesh.AddRect(_pictures[_index].Texture, _pictures[_index].Bounds, _pictures[_index].Uv, Colour);
    }
}
