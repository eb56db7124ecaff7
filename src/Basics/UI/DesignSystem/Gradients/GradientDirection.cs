namespace Harborside.Game.UI;

public enum GradientDirection
{
    TopToBottom = 0,
    LeftToRight = 1,
    BottomToTop = 2,
    RightToLeft = 3,
}
