namespace Harborside.Game.UI;

/// <summary>From which edge to which one colours run.</summary>
public enum GradientDirection
{
    TopToBottom = 0,
    LeftToRight = 1,
    BottomToTop = 2,
    RightToLeft = 3,
}
