using System.Numerics;

namespace Harborside.Engine;

public enum InputKind
{
    /// <summary><see cref="InputEvent.Amount"/> is how many quick clicks the system has counted; 0 if it doesn't count them.</summary>
    PointerDown,
    PointerMove,
    PointerUp,

    /// <summary>The system has cancelled the pointer, so the pressed object must not be clicked.</summary>
    PointerCancel,

    /// <summary>
    /// <see cref="InputEvent.Amount"/> is the number of notches by which the wheel was turned; positive if away from the player.
    /// </summary>
    Wheel,

    /// <summary>
    /// <see cref="InputEvent.Amount"/> is the factor by which the distance between the fingers on a touch pad has changed.
    /// </summary>
    Pinch,
    KeyDown,
    KeyUp,

    /// <summary><see cref="InputEvent.Text"/> was typed.</summary>
    Text,

    /// <summary><see cref="InputEvent.Text"/> is what an input method is still composing; empty if that was cancelled.</summary>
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

    /// <summary>Control, or the command key on a Mac.</summary>
    Command = 2,
    Alt = 4,
}

/// <summary>One input event, from the window or a script. Positions are pixels from the lower left corner.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    /// <summary>The number of the mouse pointer; fingers have numbers from 1.</summary>
    public const int Mouse = 0;

    public int Pointer { get; init; }

    public PointerButton Button { get; init; }

    public Vector2 Position { get; init; }

    public float Amount { get; init; }

    /// <summary>Whether the player's system turns lists against the wheel, so that they follow the fingers on a touchpad.</summary>
    public bool IsNatural { get; init; }

    public Key Key { get; init; }

    public KeyModifiers Modifiers { get; init; }

    /// <summary>Whether the event was repeated because the key is held down.</summary>
    public bool IsRepeat { get; init; }

    public string? Text { get; init; }
}
