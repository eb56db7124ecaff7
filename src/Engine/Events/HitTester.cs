using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Finds the objects under a point of the screen, through all cameras with a <see cref="Raycaster"/>, the last drawn first.
/// </summary>
internal sealed class HitTester
{
    private readonly List<Raycaster> _raycasters = [];
    private readonly List<Collider> _colliders = [];
    private readonly List<(SortKey Key, int Number, Collider Collider)> _colliderHits = [];
    private readonly List<Hit> _hits = [];

    public void Add(Raycaster raycaster) => _raycasters.Add(raycaster);

    public void Remove(Raycaster raycaster) => _raycasters.Remove(raycaster);

    public void Add(Collider collider) => _colliders.Add(collider);

    public void Remove(Collider collider) => _colliders.Remove(collider);

    public Hit FindFirst(Vector2 position)
    {
        _hits.Clear();
        Find(position, _hits, onlyFirst: true);
        return _hits.Count > 0 ? _hits[0] : default;
    }

    public void Find(Vector2 position, List<Hit> hits, bool onlyFirst)
    {
        _raycasters.Sort(static (a, b) => b.Camera.SortingOrder.CompareTo(a.Camera.SortingOrder));
        foreach (var raycaster in _raycasters)
        {
            if (!CanHit(raycaster, position))
                continue;
            FindInCanvases(raycaster.Camera, position, hits, onlyFirst);
            if (onlyFirst && hits.Count > 0)
                return;
            FindColliders(raycaster, position, hits);
            if (onlyFirst && hits.Count > 0)
                return;
        }
    }

    private static bool CanHit(Raycaster raycaster, Vector2 position) =>
        raycaster.IsLive && raycaster.Camera.IsLive && raycaster.Object.Scene is not { ReceivesInput: false } && raycaster.Camera.PixelArea.Contains(position);

    private static void FindInCanvases(Camera camera, Vector2 position, List<Hit> hits, bool onlyFirst)
    {
        var canvases = Application.Current.Canvases.All;
        for (var number = canvases.Count - 1; number >= 0; number--)
        {
            var canvas = canvases[number];
            if (!canvas.IsLive || canvas.Transform.RenderRoot != camera.Transform.RenderRoot
                || (canvas.Camera != null && canvas.Camera != camera))
                continue;
            var items = canvas.Items;
            for (var index = items.Length - 1; index >= 0; index--)
            {
                ref readonly var item = ref items[index];
                if (!item.Graphic.CatchesPointer || !item.Graphic.IsLive)
                    continue;
                var transform = item.Graphic.Transform;
                var point = camera.ScreenToWorld(position, transform.WorldDepth);
                if (item.Clip is { } clip && !clip.Area.Contains(point))
                    continue;
                if (!item.Graphic.IsHit(transform.ToLocal(point)) || !CanvasGroup.CatchesPointers(item.Graphic.Object))
                    continue;
                hits.Add(new Hit(item.Graphic.Object, camera, point));
                if (onlyFirst)
                    return;
            }
        }
    }

    private void FindColliders(Raycaster raycaster, Vector2 position, List<Hit> hits)
    {
        var camera = raycaster.Camera;
        var renderRoot = camera.Transform.RenderRoot;
        _colliderHits.Clear();
        for (var index = 0; index < _colliders.Count; index++)
        {
            var collider = _colliders[index];
            if (collider.IsLive && collider.Transform.RenderRoot == renderRoot
                && collider.IsHit(camera.ScreenToWorld(position, collider.Transform.WorldDepth))
                && !raycaster.HiddenLayers.Contains(collider.Object.Layer))
                _colliderHits.Add((collider.SortKey, index, collider));
        }
        // Ties go to the collider created last, the same order in which renderers are drawn.
        _colliderHits.Sort(static (a, b) => (b.Key, b.Number).CompareTo((a.Key, a.Number)));
        foreach (var (_, _, collider) in _colliderHits)
            hits.Add(new Hit(collider.Object, camera, camera.ScreenToWorld(position, collider.Transform.WorldDepth)));
    }
}
