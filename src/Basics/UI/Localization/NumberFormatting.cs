namespace Harborside.Game.UI;

/// <summary>The symbols before or after a number.</summary>
public enum NumberFormatting
{
    None = 0,

    /// <summary>"3x"</summary>
    XTimes = 1,

    /// <summary>"x3"</summary>
    TimesX = 2,

    /// <summary>"+3"</summary>
    PlusX = 3,

    /// <summary>"+3%"</summary>
    PlusPercentage = 4,

    /// <summary>"-3"</summary>
    MinusX = 5,

    /// <summary>"3+"</summary>
    XPlus = 6,

    /// <summary>"3-"</summary>
    XMinus = 7,
}
