using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// A head on a body. Dress it with <see cref="Hair"/>, <see cref="Hats"/>, <see cref="Clothes"/> and <see cref="Things"/>.
/// </summary>
public sealed class Person
{
    /// <param name="turn">Rotation of the shoulders in degrees. The figure looks livelier if the head turns the other way.</param>
    /// <param name="lean">Tilt of the whole figure to the side, in degrees.</param>
    public Person(Face face, Mood mood, Build build, float turn = 0, float lean = 0)
    {
        Figure = new() { Stance = Things.Held(Vector3.Zero, lean, turn) };
        Head = new(Figure, face, mood, new(0, -0.20f, 0.03f), turn);
        Body = new(Figure, build, face.Skin);
    }

    public Figure Figure { get; }
    public Head Head { get; }
    public Body Body { get; }

    public Hair Hair(uint colour) => new(Head, colour);
}
