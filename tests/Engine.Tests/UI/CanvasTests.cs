namespace Harborside.Engine.Tests;

public sealed class CanvasTests
{
    [Fact]
    public void Unchanged_canvas_writes_no_meshes_however_many_it_has()
    {
        using var game = new Headless();
        var screen = new SceneObject("Screen", new UIRect(), game.Root);
        screen.Add(new Canvas());
        var graphics = new List<Witness>();
        for (var count = 1; count <= 100; count++)
        {
            graphics.Add(new SceneObject("Graphic", new UIRect(), screen).Add(new Witness()));
            game.Frames(1);
            var written = graphics.Sum(graphic => graphic.TimesWritten);
            game.Frames(1);
            Assert.Equal(written, graphics.Sum(graphic => graphic.TimesWritten));
        }
    }

    private sealed class Witness : Graphic
    {
        public int TimesWritten { get; private set; }

        internal override bool AlignsToPixels => TimesWritten++ < 0;

        protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit) =>
            mesh.AddRect(Texture.White, Object.Rect.Rect, new Rect(0, 0, 1, 1), Colour);
    }
}
