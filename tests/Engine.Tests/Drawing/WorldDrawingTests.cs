using System.Numerics;

namespace Harborside.Engine.Tests;

/// <summary>Tests what cameras draw and in which order, without a window.</summary>
public sealed class WorldDrawingTests : IDisposable
{
    private readonly Headless _headless = new();
    private readonly Texture _atlas = new(100, 100);

    [Fact]
    public void Renderers_are_drawn_by_layer_then_order_then_depth_then_age()
    {
        var camera = AddCamera();
        string[] expected = ["road", "far", "near", "old", "young", "front", "ghost"];
        AddSprite("ghost", SortingLayer.BuildingPreview, order: -5);
        AddSprite("front", SortingLayer.GridObjects, order: 3);
        AddSprite("near", SortingLayer.GridObjects, depth: 1);
        AddSprite("old", SortingLayer.GridObjects);
        AddSprite("young", SortingLayer.GridObjects);
        AddSprite("far", SortingLayer.GridObjects, depth: 2);
        AddSprite("road", SortingLayer.Roads, order: 100);

        // Every sprite has its own material, so the batches show the drawing order.
        var list = _headless.Application.Drawing.Collect(camera);

        Assert.Equal(expected, list.Batches.Select(batch => batch.Key.Material.Shader.Name));
    }

    [Fact]
    public void Meshes_with_the_same_texture_material_and_mask_form_one_batch()
    {
        var list = new DrawList();
        var corners = new Vertex[4];
        var (other, mask) = (new Texture(1, 1), new ClipArea(new Rect(0, 0, 1, 1)));
        (Texture Texture, Material Material, ClipArea? Clip, int Order)[] meshes =
        [
            (_atlas, Material.Plain, null, 3), (_atlas, Material.Plain, null, 1),
            (other, Material.Plain, null, 5), (_atlas, Material.Plain, null, 2),
            (_atlas, Material.Plain, mask, 6), (_atlas, Material.Plain, mask, 7), (_atlas, new Material(Shader.Greyscale), mask, 8),
        ];

        list.Begin(frame: 1, pixelsPerUnit: 1);
        foreach (var (texture, material, clip, order) in meshes)
            list.Add(new SortKey(SortingLayer.Interface, order), texture, material, clip, corners);
        list.Finish();

        Assert.Equal([18, 6, 12, 6], list.Batches.Select(batch => batch.IndexCount));
    }

    [Fact]
    public void Renderers_that_are_disabled_or_outside_of_the_view_are_not_drawn()
    {
        var camera = AddCamera();
        var moving = AddSprite("moving", SortingLayer.GridObjects);
        AddSprite("outside", SortingLayer.GridObjects).Transform.Position = new Vector3(2000, 0, 0);
        AddSprite("hidden", SortingLayer.GridObjects).IsEnabled = false;
        Assert.Equal(1, _headless.Application.Drawing.Collect(camera).Count);

        moving.Transform.Position = new Vector3(0, 700, 0);
        Assert.Equal(0, _headless.Application.Drawing.Collect(camera).Count);

        camera.HalfHeight = 800;
        Assert.Equal(1, _headless.Application.Drawing.Collect(camera).Count);
    }

    [Fact]
    public void Objects_below_a_render_root_are_only_visible_to_its_own_cameras()
    {
        var stage = new SceneObject("Map", _headless.Root) { IsRenderRoot = true };
        var ship = new SceneObject("Ship", new SceneObject("Sea", stage)).Add(new SpriteRenderer { Sprite = new Sprite(_atlas) });
        var (island, map) = (AddCamera(), new SceneObject("Camera", stage).Add(new Camera()));
        Assert.Equal((0, 1), (_headless.Application.Drawing.Collect(island).Count, _headless.Application.Drawing.Collect(map).Count));

        ship.Object.SetParent(_headless.Root);
        Assert.Equal((1, 0), (_headless.Application.Drawing.Collect(island).Count, _headless.Application.Drawing.Collect(map).Count));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(60)]
    public void Converting_between_screen_and_world_positions_is_reversible(float fieldOfView)
    {
        var camera = AddCamera();
        camera.Transform.Position = new Vector3(300, -50, -400);
        camera.FieldOfView = fieldOfView;
        var point = new Vector3(123, 45, 20);

        var pixel = camera.WorldToScreen(point);

        Assert.True(Vector2.Distance(new Vector2(960, 540), camera.WorldToScreen(new Vector3(300, -50, 5))) < 0.01f);
        Assert.True(Vector2.Distance(new Vector2(123, 45), camera.ScreenToWorld(pixel, depth: 20)) < 0.01f);
        var clip = Vector4.Transform(point, camera.GetMatrix());
        var drawn = ((new Vector2(clip.X, clip.Y) / clip.W) + Vector2.One) * new Vector2(960, 540);
        Assert.True(Vector2.Distance(pixel, drawn) < 0.01f);
    }

    public void Dispose() => _headless.Dispose();

    private Camera AddCamera() => new SceneObject("Camera", _headless.Root).Add(new Camera());

    private SpriteRenderer AddSprite(string name, SortingLayer layer, int order = 0, float depth = 0)
    {
        var node = new SceneObject(name, _headless.Root);
        node.Transform.Position = new Vector3(0, 0, depth);
        return node.Add(new SpriteRenderer
        {
            Sprite = new Sprite(_atlas),
            SortingLayer = layer,
            SortingOrder = order,
            Material = new Material(new Shader(name, "")),
        });
    }
}
