using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// Shows a text that may be too long, such as the name of a player. If it doesn't fit even with a smaller font, it scrolls to its end and
/// back.
/// </summary>
public sealed class ScrollingText : LayoutGroup
{
    private const float FadeWidth = 10;

    // Letters fade out beside the rectangle. Outlines and descenders can exceed it, too.
    private static readonly Insets Margin = new(FadeWidth, 10, FadeWidth, 10);

    private readonly QVBText _content;

    // Enabled while the text scrolls.
    private readonly Mask _textMask = new() { Margin = Margin, Fade = new Vector2(FadeWidth), IsEnabled = false };
    private float _overflow, _time;
    private bool _isRightToLeft;

    public ScrollingText(QVBText content)
    {
        _content = content;
        content.Format = content.Format with { HasEllipsis = false };
        var view = Build.New("ScrollingText");
        view.Add(_textMask);
        view.Add(this);
        content.Object.SetParent(view);
    }

    public enum Direction
    {
        Horizontal = 0,
        Vertical = 1,
    }

    /// <summary>The direction in which long texts scroll. Vertical ones have several lines.</summary>
    public Direction ScrollDirection { get; init; }

    /// <summary>In units per second.</summary>
    public float ScrollSpeed { get; init; } = 40;

    /// <summary>The seconds that the text stands still at each end.</summary>
    public float PauseDuration { get; init; } = 2;

    /// <summary>Whether the text is too long for its space.</summary>
    public bool ShouldScroll => _overflow > 0;

    /// <summary>Scrolls from the beginning of the text.</summary>
    public void StartScrolling() => (_time, _textMask.IsEnabled, _content.Transform.Shift) = (0, true, Vector2.Zero);

    /// <summary>Stops at the beginning of the text.</summary>
    public void StopScrolling() => (_textMask.IsEnabled, _content.Transform.Shift) = (false, Vector2.Zero);

    protected override LayoutSize Measure(Axis axis)
    {
        var size = _content.Object.GetLayoutSize(axis);
        return new LayoutSize(axis == Axis.Vertical && ScrollDirection is Direction.Vertical ? 0 : size.Min, size.Preferred);
    }

    // The font size depends on the height, so the width is decided when the vertical axis is placed.
    protected override void Place(Axis axis)
    {
        PlaceChild(_content.Object, axis, 0, GetRoom(axis));
        if (axis == Axis.Horizontal)
            return;
        var way = ScrollDirection is Direction.Vertical ? Axis.Vertical : Axis.Horizontal;
        var (room, length) = (GetRoom(way), _content.Object.GetLayoutSize(way).Preferred);
        if (length > room && way == Axis.Horizontal)
            length = MathF.Ceiling(_content.Arrange().Size.X);
        length = MathF.Max(room, length);
        _isRightToLeft = way == Axis.Horizontal && IsRightToLeft(_content.Text);
        if (length > room)
            PlaceChild(_content.Object, way, _isRightToLeft ? room - length : 0, length);
        if (length - room == _overflow)
            return;
        _overflow = length - room;
        UpdateScrolling();
    }

    protected override void OnUpdate()
    {
        if (!_textMask.IsEnabled)
            return;
        var (way, turn) = (_overflow / ScrollSpeed, (_overflow / ScrollSpeed) + PauseDuration);
        var share = Math.Min(_time % turn / way, 1);
        var distance = MathF.Round(_overflow * (_time % (2 * turn) < turn ? share : 1 - share));
        _content.Transform.Shift = ScrollDirection is Direction.Vertical
            ? new Vector2(0, distance)
            : new Vector2(_isRightToLeft ? distance : -distance, 0);
        _time += Application.Current.Clock.Delta;
    }

    protected override void OnEnabled() => UpdateScrolling();

    protected override void OnDisabled() => StopScrolling();

    // Depends on the text, because names can be in another language than the game.
    private static bool IsRightToLeft(string text)
    {
        foreach (var letter in text)
        {
            if (char.IsLetter(letter))
                return letter is >= '\u0590' and <= '\u08FF';
        }
        return TextDirection.IsRightToLeft;
    }

    private void UpdateScrolling()
    {
        if (ShouldScroll)
            StartScrolling();
        else
            StopScrolling();
    }
}
