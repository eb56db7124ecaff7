using System.Numerics;

namespace Harborside.Studio;

/// <summary>A head on a body. Dress it with Hair, Hats, Clothes and Things.</summary>
public sealed class Person
{
    /// <param name="turn">Turns the shoulders, in degrees; turned against the head, they bring the figure to life.</param>
    /// <param name="lean">Leans the whole figure to the side.</param>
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
