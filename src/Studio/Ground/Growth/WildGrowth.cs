using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Trees and boulders on land that can't be built on, and low plants and stones along shores and rock. All are drawn into the picture of
/// the land, so that the game doesn't have to draw them. No tree may cover ground on which something can be built.
/// </summary>
public sealed class WildGrowth
{
    private const float Apart = 0.34f;

    private readonly IslandMap _map;
    private readonly Terrain _terrain;
    private readonly Coast _coast;
    private readonly Topsoil _topsoil;
    private readonly Surface _soil;
    private readonly IReadOnlyList<GroundSprite> _sprites;
    private readonly HashSet<(int U, int V)> _hills;
    private readonly Scattered _things;

    public WildGrowth(IslandMap map, Terrain terrain, Coast coast, Topsoil topsoil)
    {
        _map = map;
        _terrain = terrain;
        _coast = coast;
        _topsoil = topsoil;
        _soil = map.Soil;
        _sprites = WildPlants.On(_soil);
        _hills = map.Mountains.Where(mountain => !mountain.IsHigh).SelectMany(mountain => mountain.Tiles).ToHashSet();
        _things = new([.. FindThings(), .. FindOnIslets(), .. _soil == Surface.Sand ? Strand.Lay(map, coast.Land) : []]);
    }

    public void Draw(SKCanvas canvas, Vector2 corner) => _things.Draw(canvas, corner);

    private IEnumerable<(Vector3 Foot, GroundSprite Sprite)> FindThings()
    {
        foreach (var (p, column, row) in Scattered.FindPlaces(_map, Apart, disorder: 0.9f, 81))
        {
            var variation = (int)(Noise.Hash(column, row, 85) * 4);
            if (IsBank(p) && IsFresh(p)) yield return (new(p, 0), _sprites[4 * WildPlants.Reeds + variation]);
            if (FindLow(p, Noise.Hash(column, row, 87)) is { } low)
            {
                // On a beach only plants of the desert grow. Flowers of the same colour stand together.
                var sprites = _map[(int)p.X, (int)p.Y] == Surface.Beach && _soil == Surface.Grass ? WildPlants.On(Surface.Sand) : _sprites;
                var blossom = (int)(Noise.Smooth(p * 0.35f, 76) * 5.5f + 0.6f * Noise.Hash(column, row, 86)) % 4;
                yield return (new(p, _topsoil.Downs?.At(p) ?? 0), sprites[4 * low + (low == WildPlants.Flowers ? blossom : variation)]);
            }
            if (FindOnMountain(p, Noise.Hash(column, row, 84), variation) is { } high) yield return (new(p, _terrain.At(p)), high);
        }
    }

    /// <summary>
    /// Chooses what grows on a mountain: groups of trees at its foot, with stones between them. Low hills are green up to the top.
    /// </summary>
    private GroundSprite? FindOnMountain(Vector2 p, float chance, int variation)
    {
        if (_soil == Surface.Sand || !_map.IsMountain((int)p.X, (int)p.Y) || _terrain.Volcano is not null || !IsInland(p)) return null;
        var (height, flatness) = (_terrain.At(p), _terrain.Normal(p).Z);
        var isHill = _soil == Surface.Grass && _hills.Contains(((int)p.X, (int)p.Y));
        var isLedge = _soil == Surface.Grass && flatness > 0.86f;
        var wood = Noise.Cloud(p * 0.6f, 83) + 0.35f * (flatness - 0.75f);
        var isTree = (height < 1.1f || (isLedge && height < 2.5f)) && wood > 0.38f - (isHill ? 0.16f : 0);
        int kind;
        if (isTree) kind = WildPlants.Trees;
        else if (isHill && chance < 0.45f) kind = chance < 0.10f ? WildPlants.Flowers : WildPlants.Grass;
        else if (height < 0.35f && chance < 0.36f * Scree(p)) kind = WildPlants.Stones;
        else return null;
        // Higher up there are only pines.
        if (isTree && _soil == Surface.Grass) variation = variation % 2 + (height + Noise.Smooth(p * 0.45f, 77) > 1.05f ? 2 : 0);
        var sprite = _sprites[4 * kind + variation];
        return (height + sprite.Height) * Terrain.Lift < WildBehind(p) && IsSeen(p, height) ? sprite : null;
    }

    /// <summary>
    /// Returns the stones on islets that can't be built on, and on a snowy island also firs. Elsewhere the game draws palms on the islets,
    /// because they are too wide for the picture of the land.
    /// </summary>
    private IEnumerable<(Vector3 Foot, GroundSprite Sprite)> FindOnIslets()
    {
        var sprites = _soil == Surface.Grass ? WildPlants.On(Surface.Sand) : _sprites;
        foreach (var (u, v) in _map.IsletTiles.Where(tile => _soil != Surface.Sand || Noise.Hash(tile.U, tile.V, 99) < 0.10f))
            for (var i = _soil == Surface.Snow ? 0 : 2; i < 3; i++)
            {
                var p = new Vector2(u + 0.4f + 0.4f * Noise.Hash(u, v, 90 + i), v + 0.4f + 0.4f * Noise.Hash(u, v, 94 + i));
                var sprite = sprites[4 * (i < 2 ? WildPlants.Trees : WildPlants.Stones) + (int)(Noise.Hash(u, v, 98 + i) * 4)];
                // The tree must be over land, because the game draws waves over everything beyond it.
                if (_coast.Land.At(p) > 0.3f && _coast.Land.At(p - new Vector2(sprite.Height * Terrain.Lift)) > 0) yield return (new(p, 0), sprite);
            }
    }

    /// <summary>
    /// Chooses the kind of a low plant or stone, or null. These don't reach over to the next tile, so they may also be where the player
    /// builds: along the edge of rock, and around mountains.
    /// </summary>
    private int? FindLow(Vector2 p, float chance)
    {
        const int rubble = WildPlants.Rubble, grass = WildPlants.Grass, flowers = WildPlants.Flowers;
        var downs = _topsoil.Downs;
        if (_coast.Land.At(p) < 0.6f || _terrain.At(p) > 0.3f || !HasRoom(p) || !IsSeen(p, 0) || downs?.IsHidden(p) == true) return null;
        // Rubble lies right below the rock.
        if (_soil == Surface.Grass && _terrain.At(p - new Vector2(0.4f)) > 0.7f) return chance < 0.45f ? rubble : chance < 0.85f ? grass : null;
        if (_map.IsMountain((int)p.X, (int)p.Y)) return _soil != Surface.Sand && chance < 0.5f * Scree(p) ? rubble : null;
        if (_terrain.Volcano?.Lava.SeepageAt(p) > 0) return null;
        var inside = _topsoil.Rock?.At(p) ?? -9;
        if (inside is > -0.45f and < 0.25f) return chance < 0.15f ? rubble : chance < 0.40f && inside < 0 ? grass : null;
        if (inside > 0) return chance < 0.02f ? rubble : null;
        if (_soil == Surface.Snow) return null;
        if (downs?.IsCrest(p) == true && chance < 0.7f) return grass;
        // Flowers at the edge of a bank.
        if (_soil == Surface.Grass && chance < 0.45f && !HasRoom(p + new Vector2(0.7f)) && Noise.Smooth(p * 0.5f, 78) > 0.45f)
            return chance < 0.30f ? flowers : grass;
        // In open land, grass and flowers stand in groups.
        var (drift, isMeadow) = (Noise.Cloud(p * 0.42f, 88), IsMeadow(p));
        if (_soil == Surface.Sand) return isMeadow && chance < 0.10f ? flowers : chance > 0.72f && (isMeadow || drift > 0.73f) ? grass : null;
        // On a volcanic island there is rubble far from the mountain too.
        if (drift < 0.64f) return _soil == Surface.Mud && chance < 0.4f * (Scree(p) - 0.5f) ? rubble : null;
        return drift > 0.70f && chance < (isMeadow ? 0.60f : 0.22f) ? flowers : chance > (isMeadow ? 0.70f : 0.55f) ? grass : null;
    }

    private bool IsMeadow(Vector2 p) => _soil == Surface.Grass || _topsoil.Oasis?.DensityAt(p, _coast.Land.At(p)) > 0.7f;

    // Reeds grow only at fresh water.
    private bool IsFresh(Vector2 p) => _topsoil.Oasis?.HasWaterAt(p) ?? _coast.Fresh.ShareAt(p) > 0.5f;

    // There must be some distance to steep banks and hot springs.
    private bool HasRoom(Vector2 p) =>
        _coast.Turf.At(p) is > 0.15f or < -0.55f && !_topsoil.Springs.Places.Any(place => Vector2.Distance(place, p) < 1.3f);

    // Whether reeds grow here. The water must be in front of them, because the game would draw water behind them over the reeds.
    private bool IsBank(Vector2 p) =>
        _coast.Land.At(p) is > 0.06f and < 0.34f && _coast.Land.At(p - new Vector2(0.5f)) > 0.45f && Noise.Cloud(p * 0.4f, 86) > 0.54f;

    // The tree must be over land, because the game draws waves over everything beyond it.
    private bool IsInland(Vector2 p) =>
        new Vector2[] { new(0.8f, -0.8f), new(-0.8f, 0.8f), new(0.5f, 0.5f), new(-1, -1) }
            .All(way => _map[(int)(p.X + way.X), (int)(p.Y + way.Y)] != Surface.Water);

    // Stones lie in groups.
    private static float Scree(Vector2 p) => Noise.Step(0.54f, 0.70f, Noise.Cloud(p * 0.42f, 80));

    private float WildBehind(Vector2 p)
    {
        var reach = 0f;
        while (_map.IsWild((int)(p.X - reach), (int)(p.Y - reach))) reach += 0.1f;
        return reach;
    }

    private bool IsSeen(Vector2 p, float height)
    {
        for (var before = 0.1f; (_terrain.Highest - height) * Terrain.Lift > before; before += 0.1f)
            if ((_terrain.At(p + new Vector2(before)) - height) * Terrain.Lift > before) return false;
        return true;
    }
}
