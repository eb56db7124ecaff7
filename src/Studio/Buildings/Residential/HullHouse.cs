/*
 * Builds a small house with an upturned rowing boat as its roof on 1×1 tile, in four colour
 * schemes. House sets a cabin on a wooden deck, calls Upturned to lay the boat over it, then adds
 * the chimney, the crossed oars, a rope fence and an anchor. Upturned describes the hull with one
 * local function, At, and derives the skin, the closed stern and the trim from it, so a change of
 * shape there carries through to all of them.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class HullHouse : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("hullHouse", 1,
        () => House(new(0xFFD45C, 0xE8503C, 0x2499B0)),
        () => House(new(0xFFB49A, 0x2F9A8C, 0x4C78C8)),
        () => House(new(0xBFE6F4, 0x3F6FC0, 0xE8503C)),
        () => House(new(0xFFF0CC, 0xF0A02C, 0x7A52B8)));

    /// <summary>A house below an upturned boat on 1×1 tile, with an anchor. One of its oars is a stolen minute hand.</summary>
    private static Mesh House(Scheme scheme)
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        plot.Box(0.10f, 0.14f, 0.78f, 0.80f, 0.05f, Paint.Wood, 0);
        var cabin = plot.Box(0.16f, 0.18f, 0.66f, 0.52f, 0.46f, Paint.Siding(scheme.Wall), 0.04f);
        cabin.Left.Door(0.23f, Paint.Planks(scheme.Accent), 0.20f, 0.33f);
        foreach (var x in new[] { 0.11f, 0.56f }) cabin.Left.Porthole(x, 0.20f, 0.058f);
        foreach (var x in new[] { 0.14f, 0.38f }) cabin.Right.Porthole(x, 0.20f, 0.058f);
        // The boat is centred on the cabin and starts 0.02 below the top of its walls at 0.50, so
        // no light shows between them. It projects 0.12 over the long sides and 0.16 at the ends.
        Upturned(mesh, new(0.49f, 0.44f, 0.48f), scheme.Roof);
        mesh.Lathe(new(0.26f, 0.30f, 0.60f), [new(0.034f, 0), new(0.034f, 0.30f), new(0.052f, 0.30f), new(0, 0.36f)], Paint.Dark, 14,
            sharp: true);
        mesh.Smoke(new(0.26f, 0.30f, 0.96f));

        var crossing = new Vector3(0.49f, 0.85f, 0.56f);
        Vector3 foot = crossing + new Vector3(-0.21f, 0, -0.14f), tip = crossing + new Vector3(0.21f, 0, 0.25f);
        mesh.Beam(foot, tip, 0.030f, Paint.Wood);
        // The blade covers the last 28% of the shaft and continues 6% beyond its tip.
        mesh.Beam(Vector3.Lerp(foot, tip, 0.72f), tip + (tip - foot) * 0.06f, 0.062f, Paint.Lacquer(scheme.Accent));
        // The hand slopes the other way and lies 0.035 further forward, so it passes in front of
        // the oar and does not cut through it.
        mesh.MinuteHand(crossing + new Vector3(0.17f, 0.035f, -0.17f), crossing + new Vector3(-0.20f, 0.035f, 0.20f), 0.032f);

        Vector3[] posts = [new(0.13f, 0.91f, 0), new(0.36f, 0.91f, 0), new(0.62f, 0.91f, 0), new(0.85f, 0.91f, 0), new(0.85f, 0.66f, 0)];
        foreach (var post in posts) mesh.Beam(post, post + new Vector3(0, 0, 0.19f), 0.032f, Paint.White);
        // Each number ties a post to the next one. Post 1 is left out, which keeps u = 0.36 to
        // 0.62 open in front of the door at 0.39 to 0.59.
        foreach (var i in new[] { 0, 2, 3 }) mesh.Rope(posts[i] + new Vector3(0, 0, 0.17f), posts[i + 1] + new Vector3(0, 0, 0.17f),
            0.035f, 0.014f);
        mesh.Put(Ropes.Anchor(Paint.Metal(0x5A6A84)), new(0.96f, 0.78f, -0.02f), heading: -50, lean: -10, scale: 0.24f);
        return mesh;
    }

    /// <summary>Adds an upturned rowing boat.</summary>
    private static void Upturned(Mesh mesh, Vector3 middle, uint paint)
    {
        const float length = 0.98f, width = 0.76f, height = 0.33f;
        // Gives a point on the hull, with t from 0 at the stern to 1 at the bow and across from -1
        // to 1 between the two edges, 0 being the keel. Values of across outside that range make
        // the base of a power negative and give no valid number.
        Vector3 At(float t, float across)
        {
            var bow = MathF.Max(0, (t - 0.45f) / 0.55f);
            var stern = MathF.Max(0, (0.45f - t) / 0.45f);
            // The width shrinks to zero at the bow but only to 70% at the stern: 0.38 × 0.7 =
            // 0.266 on each side. The inner Max keeps a rounding error at t = 1 from reaching the
            // square root as a negative number.
            var half = width / 2 * MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(bow, 2.4f))) * (1 - 0.30f * stern * stern);
            var up = MathF.Pow(1 - MathF.Pow(MathF.Abs(across), 2.3f), 0.8f) * (1 - 0.25f * bow * bow * bow);
            // Points near the keel move up to 10% towards the middle, so both ends lean inwards.
            // The last term lowers the bow by up to 0.05.
            return middle + new Vector3((t - 0.5f) * length * (1 - 0.10f * up), half * across, height * up - 0.05f * bow * bow);
        }
        var (hull, trim) = (Paint.Lacquer(paint) with
        {
            Pattern = (uv, c) =>
            {
                // The texture is 0.88 high, so this gives ten planks with dark seams. The outer
                // 0.10 along both edges is white instead of the hull colour.
                var strake = uv.Y / 0.088f;
                var place = strake - MathF.Floor(strake);
                return (uv.Y is < 0.10f or > 0.78f ? Vector3.One : c) * (place is < 0.10f or > 0.90f ? 0.72f : 0.95f + 0.1f * place);
            },
        }, Paint.White);
        mesh.Sheet((t, y) => At(t, y * 2 - 1), hull, 32, 28, new(length, 0.88f));
        // The hull is still wide at t = 0, so this sheet closes the stern, from a straight lower
        // edge up to the curve of the skin.
        mesh.Sheet((x, up) => Vector3.Lerp(At(0, x * 2 - 1) with { Z = middle.Z }, At(0, x * 2 - 1), up), hull, 16, 1);
        foreach (var side in new[] { -1, 1 }) mesh.Tube(t => At(t, side), 0.024f, trim, 32, 6);
        // The keel strip stops just short of both ends and is raised by 0.012 so that it stands
        // out from the skin.
        mesh.Tube(t => At(0.01f + t * 0.97f, 0) + new Vector3(0, 0, 0.012f), 0.022f, trim, 24, 6);
    }
}
