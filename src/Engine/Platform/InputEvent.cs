using System.Numerics;

namespace Harborside.Engine;

public enum InputKind
{
    PointerDown,
    PointerMove,
    PointerUp,

    /// <summary>The system took the pointer away: whatever it pressed is not to be clicked.</summary>
    PointerCancel,

    /// <summary><see cref="InputEvent.Amount"/> is how many notches the wheel turned, away from the player being positive.</summary>
    Wheel,

    /// <summary><see cref="InputEvent.Amount"/> is how many times further apart the fingers on a touch pad are than before.</summary>
    Pinch,
    KeyDown,
    KeyUp,

    /// <summary><see cref="InputEvent.Text"/> was typed.</summary>
    Text,

    /// <summary><see cref="InputEvent.Text"/> is what an input method is still composing; empty when it gave up.</summary>
    Composition,
}

public enum PointerButton
{
    Left = 1,
    Middle = 2,
    Right = 3,
}

[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,

    /// <summary>Control, on a Mac the command key.</summary>
    Command = 2,
    Alt = 4,
}

/// <summary>One thing that the player did, as the window or a script reports it. Positions are pixels from the lower left corner.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    /// <summary>The pointer that stands for the mouse; fingers have numbers from 1.</summary>
    public const int Mouse = 0;

    public int Pointer { get; init; }

    public PointerButton Button { get; init; }

    public Vector2 Position { get; init; }

    public float Amount { get; init; }

    public Key Key { get; init; }

    public KeyModifiers Modifiers { get; init; }

    /// <summary>Whether the key has been held so long that it repeats itself.</summary>
    public bool IsRepeat { get; init; }

    public string? Text { get; init; }
}
