namespace Harborside.Engine;

/// <summary>Draws the caret or the selection of an input field.</summary>
public sealed class CaretGraphic : Graphic
{
    private readonly List<Rect> _areas = [];

    /// <summary>Fills areas of the rectangle, which are given from the lower left corner.</summary>
    public void Show(List<Rect> areas)
    {
        if (_areas.SequenceEqual(areas))
            return;
        _areas.Clear();
        _areas.AddRange(areas);
        Change();
    }

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        var corner = Object.Rect.Rect.Min;
        foreach (var area in _areas)
            mesh.AddRect(Texture.White, area with { X = area.X + corner.X, Y = area.Y + corner.Y }, new Rect(0, 0, 1, 1), Colour);
    }
}
