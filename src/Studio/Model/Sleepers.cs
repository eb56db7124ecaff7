/*
 * Models a sleeping figure from simple clay shapes, each added with its own material. In the
 * figure's coordinates z runs from feet to head, y is up and x is sideways, so the body is
 * described lying down.
 */
using System.Numerics;

namespace Harborside.Studio;

public static class Sleepers
{
    /// <summary>A person who lies on their back along u, 0.34 long, with a straw hat on their face.</summary>
    public static Mesh Sleeper(uint shirt, uint trousers = 0x4F7FC0, uint skin = 0xE2AC7C) => Clay.Model(0.20f, figure =>
    {
        FigureMaterial cloth = new(shirt), legs = new(trousers), bare = new(skin), straw = new(0xFFD878);
        figure.Add(Shape.Ball(new(0, 0.18f, 0.02f), new Vector3(0.25f, 0.21f, 0.34f)), cloth);
        figure.Add(Shape.Ball(new(0, 0.20f, 0.56f), 0.21f), bare);
        figure.Add(Shape.Melt(0.04f, Shape.Drum(new(0, 0.37f, 0.55f), 0.34f, 0.30f, 0.035f),
            Shape.Drum(new(0, 0.46f, 0.55f), 0.20f, 0.17f, 0.09f)), straw);
        // The band is slightly wider than the crown (0.215 against 0.20), or it would vanish
        // inside it.
        figure.Add(Shape.Drum(new(0, 0.42f, 0.55f), 0.215f, 0.205f, 0.032f), new(0x8A5AD0));
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Limb(new(side * 0.11f, 0.12f, -0.24f), new(side * 0.12f, 0.10f, -0.76f), 0.115f, 0.085f), legs);
            figure.Add(Shape.Ball(new(side * 0.14f, 0.17f, -0.86f), new Vector3(0.075f, 0.13f, 0.07f)), bare);
            figure.Add(Shape.Limb(new(side * 0.27f, 0.20f, 0.26f), new(side * 0.25f, 0.24f, -0.04f), 0.085f, 0.075f), cloth);
            // The forearm starts at the sleeve's end and rises to the middle, so both hands rest
            // on the belly.
            figure.Add(Shape.Limb(new(side * 0.25f, 0.25f, -0.04f), new(side * 0.06f, 0.39f, 0.02f), 0.07f, 0.07f), bare);
        }
    }, 0.055f);
}
