namespace Harborside.Game.UI;

/// <summary>A button that scrolls a list. It is visible only while the list continues in its direction.</summary>
public sealed class ScrollArrow : Component
{
    public const float Size = 60;

    // For rounding errors at the end of the list.
    private const float Tolerance = 1e-6f;

    private readonly ScrollView _scrollRect;
    private readonly Direction _direction;

    /// <param name="scrollRect">The list.</param>
    /// <param name="step">How far a click scrolls, usually some rows or cards.</param>
    public ScrollArrow(ScrollView scrollRect, Direction direction, float step)
    {
        (_scrollRect, _direction) = (scrollRect, direction);
        var button = Build.IconButton("arrow", size: Size);
        var arrow = button.Icons[0].Transform;
        arrow.SetFlipped(direction is Direction.Left);
        arrow.Rotation = direction switch { Direction.Up => 90, Direction.Down => -90, _ => 0 };
        button.Clicked += () =>
        {
            if (scrollRect.TakesPointers)
                scrollRect.Glide(direction is Direction.Up or Direction.Left ? -step : step);
        };
        button.Object.Add(this);
    }

    public enum Direction
    {
        Up = 0,
        Down = 1,
        Left = 2,
        Right = 3,
    }

    public bool ContentExceedsViewWidth => _scrollRect.VisibleShare.X < 1;

    public bool ContentExceedsViewHeight => _scrollRect.VisibleShare.Y < 1;

    private bool HasMore => _direction switch
    {
        Direction.Up => ContentExceedsViewHeight && _scrollRect.Position.Y < 1 - Tolerance,
        Direction.Down => ContentExceedsViewHeight && _scrollRect.Position.Y > Tolerance,
        Direction.Left => ContentExceedsViewWidth && _scrollRect.Position.X > Tolerance,
        _ => ContentExceedsViewWidth && _scrollRect.Position.X < 1 - Tolerance,
    };

    protected override void OnCreated()
    {
        _scrollRect.Scrolled += Show;
        Show();
    }

    protected override void OnDestroyed() => _scrollRect.Scrolled -= Show;

    // During a layout pass the values aren't final. The list raises the event again afterwards.
    private void Show()
    {
        if (!Application.Current.Canvases.Layout.IsUpdating)
            Object.IsActive = HasMore;
    }
}
