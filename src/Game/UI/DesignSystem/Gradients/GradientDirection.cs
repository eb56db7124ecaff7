namespace Harborside.Game.UI;

/// <summary>The direction of a gradient.</summary>
public enum GradientDirection
{
    TopToBottom = 0,
    LeftToRight = 1,
    BottomToTop = 2,
    RightToLeft = 3,
}
