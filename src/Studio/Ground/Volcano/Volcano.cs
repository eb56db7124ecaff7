using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>The volcanoes of an island: a large one with a smaller one at its side, and others on islets.</summary>
public sealed class Volcano
{
    // In tiles: how far the ribs extend onto level rock.
    private const float Foot = 0.7f;

    private readonly List<Cone> _cones = [];
    private readonly Mesh _rock = new(), _molten = new();
    private readonly Bvh _solid;

    private Volcano(IslandMap map, DistanceField area, Vector2 place, float reach)
    {
        Lava = new(map.SizeU, map.SizeV);
        _cones.Add(new(place, ReachIn(area, place, Foot), 1.65f * reach, crater: 0.17f, ribs: 12, seed: 90)
        {
            Channels = new Dictionary<int, float> { [0] = 0.30f, [11] = 0.27f },
        });
        _cones.Add(new(place + new Vector2(0.90f, -0.30f) * reach, _ => 0.42f * reach, 0.95f * reach, crater: 0.28f, ribs: 7, seed: 31));
        foreach (var islet in map.Mountains.Where(mountain => mountain.IsIslet))
        {
            var middle = new Vector2((float)islet.Tiles.Average(tile => tile.U), (float)islet.Tiles.Average(tile => tile.V)) + new Vector2(0.5f);
            _cones.Add(new(middle, ReachIn(area, middle, 0), 3.1f, crater: 0.26f, ribs: 7, seed: 52)
            {
                Channels = new Dictionary<int, float> { [0] = 0.15f },
            });
        }
        foreach (var cone in _cones) LavaStream.Run(cone, Lava, _molten);
        var rock = new VolcanicRock(Lava, _cones);
        foreach (var cone in _cones) cone.AddTo(_rock, rock);
        _solid = new(_rock.Triangles);
    }

    public LavaFlow Lava { get; }

    /// <summary>Positions from which smoke rises, the largest volcano first.</summary>
    public IEnumerable<Vector3> Craters => _cones.Select(cone => cone.Crater);

    /// <summary>Creates the volcano where the map has the most space for it.</summary>
    public static Volcano? Find(IslandMap map, DistanceField area)
    {
        var (reach, i) = area.Values.Select((value, i) => (value, i)).Max();
        return reach < 2 ? null : new(map, area, area.PlaceOf(i), reach);
    }

    public float HeightAt(Vector2 p) => _solid.HeightAt(p);

    /// <summary>Returns the part of the mesh above an area of tiles.</summary>
    public Mesh In(SKRectI area)
    {
        var mesh = new Mesh();
        area.Inflate(2, 2);
        mesh.Triangles.AddRange(_rock.Triangles.Concat(_molten.Triangles).Where(t => area.Contains((int)t.A.Position.X, (int)t.A.Position.Y)));
        return mesh;
    }

    /// <summary>Returns 0 where ash has blackened all rock, and 1 far from the mountain.</summary>
    public float FarFrom(Vector2 p) => Noise.Step(9, 13, Vector2.Distance(p, _cones[0].Place) + 4 * (Noise.Cloud(p * 0.2f, 44) - 0.5f));

    /// <summary>Adds rubble, dust and lava at the foot to the colour of the ground.</summary>
    public Vector3 Over(Vector3 ground, Vector2 p)
    {
        var foot = VolcanicRock.Nearest(_cones, p).Share + 0.10f * (Noise.Cloud(p * 1.4f, 45) - 0.5f);
        ground = Vector3.Lerp(ground, 0.5f * VolcanicRock.Scree * (0.7f + 0.6f * Noise.Cloud(p * 6, 46)), 0.9f * Noise.Step(1.01f, 1f, foot));
        return Lava.Over(ground, p);
    }

    /// <summary>Adjusts a pixel of the rendered mountain, and fades the lower ends of lava streams into the painted ground.</summary>
    public SKColor Blend(SKColor colour, Vector2 level)
    {
        var deep = VolcanicRock.Deepen(Colour.Linear(colour));
        // Distinguishes lava from red rock, which is less yellow and contains more blue than orange lava.
        var isMolten = colour.Red > 120 && colour.Blue < (colour.Green > 0.62f * colour.Red ? 0.56f : 0.30f) * colour.Red;
        var share = isMolten ? Noise.Step(0.65f, 1.30f, Lava.FromEnd(level)) : 1;
        return new(Colour.ToSrgbByte(deep.X), Colour.ToSrgbByte(deep.Y), Colour.ToSrgbByte(deep.Z), (byte)(colour.Alpha * share));
    }

    private static Func<float, float> ReachIn(DistanceField area, Vector2 place, float foot)
    {
        const int ways = 90;
        var reaches = Enumerable.Range(0, ways).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / ways);
            var away = 1f;
            while (away < 20 && area.At(place + away * new Vector2(cos, sin)) > 0) away += 0.05f;
            return away;
        }).ToArray();
        var smooth = Enumerable.Range(0, ways).Select(i => foot + Enumerable.Range(i + ways - 4, 9).Average(k => reaches[k % ways])).ToArray();
        return angle =>
        {
            var at = (angle / MathF.Tau + 2) * ways;
            var i = (int)at;
            return float.Lerp(smooth[i % ways], smooth[(i + 1) % ways], at - i);
        };
    }
}
