using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Draws the UI objects below it, in the order of the tree. With a camera, it fills the view of this camera; without one, it is an object
/// in the world.
/// </summary>
public sealed class Canvas : Renderer
{
    private readonly List<CanvasItem> _items = [];
    private readonly List<(Mask Mask, int Version)> _masks = [];
    private readonly List<FadingGroup> _fadingGroups = [];
    private Vertex[] _vertices = new Vertex[256];
    private int _vertexCount;
    private int _wastedCount;
    private int _orderVersion = -1;
    private int _glyphRevision;
    private float _pixelsPerUnit;
    private bool _isInFadingGroup;

    public Canvas() => SortingLayer = SortingLayer.Interface;

    /// <summary>
    /// The camera whose view the canvas fills, without perspective. The canvas sets its size according to <see cref="ScaleFactor"/>.
    /// </summary>
    public Camera? Camera { get; init; }

    /// <summary>Pixels of the screen for each unit.</summary>
    public float ScaleFactor { get; set; } = 1;

    /// <summary>All visible graphics, from back to front.</summary>
    internal ReadOnlySpan<CanvasItem> Items => CollectionsMarshal.AsSpan(_items);

    internal void FitToCamera()
    {
        if (Camera == null)
            return;
        Camera.HalfHeight = Camera.PixelArea.Height / ScaleFactor / 2;
        var view = Camera.GetView();
        Object.Rect.Size = view.Size;
        Object.Rect.Position = new Vector3(view.Min + (view.Size * Object.Rect.Pivot), Object.Rect.Position.Z);
    }

    /// <summary>Rebuilds what has changed since the last frame.</summary>
    internal void Refresh()
    {
        if (!IsLive)
            return;
        var canvases = Application.Current.Canvases;
        var isRepainted = _glyphRevision != canvases.Glyphs.Revision || _pixelsPerUnit != ScaleFactor;
        if (isRepainted || _orderVersion != canvases.OrderVersion || HasMaskMoved() || _wastedCount > _vertexCount / 2)
        {
            _orderVersion = canvases.OrderVersion;
            _glyphRevision = canvases.Glyphs.Revision;
            _pixelsPerUnit = ScaleFactor;
            _vertexCount = _wastedCount = 0;
            _items.Clear();
            _masks.Clear();
            _fadingGroups.Clear();
            SetHidesOthers(false);
            Collect(Object, 1, null);
        }
        foreach (ref var item in CollectionsMarshal.AsSpan(_items))
        {
            if (isRepainted || item.HasChanged)
                Write(ref item, isRepainted);
        }
    }

    protected internal override void OnCreated()
    {
        base.OnCreated();
        Application.Current.Canvases.Add(this);
    }

    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        Application.Current.Canvases.Remove(this);
    }

    protected internal override void OnDisabled() => SetHidesOthers(false);

    protected internal override void Draw(DrawList list)
    {
        var next = 0;
        foreach (var group in _fadingGroups)
        {
            group.Fit(Items);
            Draw(list, Items[next..group.Start]);
            group.Begin(list, Key);
            Draw(list, Items[group.Start..group.End]);
            group.Finish(list, Key);
            next = group.End;
        }
        Draw(list, Items[next..]);
    }

    // A canvas is usually as large as the view, so Draw checks each item separately.
    protected override Rect Build() => Object.Rect.GetWorldRect().Grow(Camera == null ? Object.Rect.Size.X : 0);

    private void Draw(DrawList list, ReadOnlySpan<CanvasItem> items)
    {
        foreach (ref readonly var item in items)
        {
            if (item.Clip is { } clip && !clip.Area.Overlaps(item.Bounds))
                continue;
            foreach (ref readonly var part in item.Graphic.Mesh.Parts)
            {
                var vertices = _vertices.AsSpan(item.FirstVertex + part.FirstVertex, part.VertexCount);
                list.Add(Key, part.Texture, item.Graphic.Material, item.Clip, vertices, mipLevel: part.MipLevel);
            }
        }
    }

    private void Collect(SceneObject node, float alpha, ClipArea? clip)
    {
        var group = node.Get<CanvasGroup>();
        if (group is { IsLive: true })
            alpha *= group.Alpha;
        if (alpha <= 0)
            return;
        if (alpha >= 1 || _isInFadingGroup || group is not { IsLive: true, FadesSeparately: false } || Camera == null)
            CollectContent(node, alpha, clip);
        else
            CollectFadingGroup(node, alpha, clip);
    }

    private void CollectFadingGroup(SceneObject node, float alpha, ClipArea? clip)
    {
        var start = _items.Count;
        _isInFadingGroup = true;
        CollectContent(node, 1, clip);
        _isInFadingGroup = false;

        // A single graphic can fade by itself.
        if (_items.Count == start + 1)
            _items[start] = _items[start] with { Alpha = _items[start].Alpha * alpha };
        else if (_items.Count > start)
            _fadingGroups.Add(new FadingGroup(start, _items.Count, alpha));
    }

    private void CollectContent(SceneObject node, float alpha, ClipArea? clip)
    {
        var components = node.Components;
        for (var index = 0; index < components.Count; index++)
        {
            if (components[index] is not Graphic { IsLive: true } graphic)
                continue;
            if (graphic.CoversCanvas && alpha >= 1 && !_isInFadingGroup)
            {
                SetHidesOthers(true);
                _items.Clear();
                _fadingGroups.Clear();
            }
            _items.Add(new CanvasItem(graphic, graphic.Material.IsMaskable ? clip : null, alpha));
        }
        if (node.Get<Mask>() is { IsLive: true } mask)
        {
            clip = mask.GetClip(clip);
            _masks.Add((mask, mask.Transform.Version));
        }
        var children = node.Children;
        for (var index = 0; index < children.Count; index++)
        {
            if (children[index].IsActiveInScene && children[index].Get<Canvas>() == null)
                Collect(children[index], alpha, clip);
        }
    }

    private void SetHidesOthers(bool hidesOthers) => Camera?.HidesOthers = hidesOthers;

    private bool HasMaskMoved()
    {
        foreach (var (mask, version) in _masks)
        {
            if (mask.Transform.Version != version)
                return true;
        }
        return false;
    }

    // A mesh that needs more vertices than before gets a new range at the end. The gaps are closed when all items are collected again.
    private void Write(ref CanvasItem item, bool isRepainted)
    {
        var graphic = item.Graphic;
        if (isRepainted || graphic.HasChanged)
            graphic.Refresh(ScaleFactor);
        item.TransformVersion = graphic.Transform.Version;

        // In the world, only the camera knows how large a graphic is seen. Scales below 1 don't count, because they usually belong to an
        // animation that ends at the full size.
        if (Camera != null)
            graphic.Mesh.ChooseMipLevels(ScaleFactor * graphic.Sharpness * MathF.Max(1, graphic.Transform.WorldScale));

        var mesh = graphic.Mesh.Vertices;
        if (mesh.Length > item.ReservedVertices)
        {
            _wastedCount += item.ReservedVertices;
            item.FirstVertex = _vertexCount;
            item.ReservedVertices = mesh.Length;
            _vertexCount += mesh.Length;
            if (_vertexCount > _vertices.Length)
                Array.Resize(ref _vertices, _vertexCount * 2);
        }
        item.Bounds = UIMeshWriter.Write(mesh, _vertices.AsSpan(item.FirstVertex), graphic, item.Alpha, ScaleFactor);
    }
}
