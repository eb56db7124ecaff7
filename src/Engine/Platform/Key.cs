namespace Harborside.Engine;

/// <summary>
/// The keys that the game uses, with the numbers of the window library: for letters and digits, those of the small letter or digit.
/// </summary>
public enum Key : uint
{
    None = 0,
    Backspace = 0x08,
    Tab = 0x09,
    Enter = 0x0D,
    Escape = 0x1B,
    Space = 0x20,
    Plus = '+',
    Minus = '-',
    One = '1',
    Nine = '9',
    Equals = '=',
    A = 'a',
    C = 'c',
    V = 'v',
    X = 'x',
    Delete = 0x7F,
    F11 = 0x40000044,
    Home = 0x4000004A,
    PageUp = 0x4000004B,
    End = 0x4000004D,
    PageDown = 0x4000004E,
    Right = 0x4000004F,
    Left = 0x40000050,
    Down = 0x40000051,
    Up = 0x40000052,
    KeypadMinus = 0x40000056,
    KeypadPlus = 0x40000057,
    KeypadEnter = 0x40000058,
}
