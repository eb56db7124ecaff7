using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>The direction of the arrow keys that the player holds down.</summary>
internal sealed class ArrowKeys
{
    private static readonly (Key Key, Vector2 Direction)[] Arrows =
        [(Key.Left, new(-1, 0)), (Key.Right, new(1, 0)), (Key.Down, new(0, -1)), (Key.Up, new(0, 1))];

    private readonly bool[] _areHeld = new bool[Arrows.Length];

    public Vector2 Direction
    {
        get
        {
            var sum = Vector2.Zero;
            for (var index = 0; index < Arrows.Length; index++)
                sum += _areHeld[index] ? Arrows[index].Direction : Vector2.Zero;
            return sum;
        }
    }

    public void Listen()
    {
        Application.Current.Events.KeyPressed += OnKey;
        Application.Current.FocusChanged += OnFocusChanged;
    }

    public void StopListening()
    {
        Application.Current.Events.KeyPressed -= OnKey;
        Application.Current.FocusChanged -= OnFocusChanged;
        Array.Clear(_areHeld);
    }

    private void OnKey(InputEvent input)
    {
        var index = Array.FindIndex(Arrows, arrow => arrow.Key == input.Key);
        if (index >= 0)
            _areHeld[index] = input.Kind is InputKind.KeyDown;
    }

    // The game doesn't learn about a key that is released while another window has the focus.
    private void OnFocusChanged(bool hasFocus) => Array.Clear(_areHeld);
}
