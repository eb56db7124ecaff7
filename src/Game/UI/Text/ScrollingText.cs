using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// A text that may be too long for its place, as names of players are. Where even small letters don't help, it slides to its end and back.
/// </summary>
public sealed class ScrollingText : LayoutGroup
{
    private const float ScrollSpeed = 40, PauseDuration = 2;

    // Outlines and the feet of letters may stand out.
    private static readonly Insets Margin = new(0, 10, 0, 10);

    private readonly QVBText _content;
    private readonly Mask _textMask = new() { Margin = Margin, IsEnabled = false };
    private float _overflow, _time;
    private bool _beginsRight;

    public ScrollingText(QVBText content)
    {
        _content = content;
        content.Format = content.Format with { HasEllipsis = false };
        var view = Build.New("ScrollingText");
        view.Add(_textMask);
        view.Add(this);
        content.Object.SetParent(view);
    }

    protected override LayoutSize Measure(Axis axis)
    {
        var size = _content.Object.GetLayoutSize(axis);
        return new LayoutSize(size.Min, size.Preferred, -1);
    }

    // Only when its height is known can be told how small the letters get.
    protected override void Place(Axis axis)
    {
        PlaceChild(_content.Object, axis, 0, GetRoom(axis));
        if (axis == Axis.Horizontal)
            return;
        var room = GetRoom(Axis.Horizontal);
        var isTooLong = _content.Object.GetLayoutSize(Axis.Horizontal).Preferred > room;
        var width = isTooLong ? MathF.Max(room, MathF.Ceiling(_content.Arrange().Size.X)) : room;
        _beginsRight = BeginsRight(_content.Text);
        if (width > room)
            PlaceChild(_content.Object, Axis.Horizontal, _beginsRight ? room - width : 0, width);
        if (width - room == _overflow)
            return;
        _overflow = width - room;
        _textMask.IsEnabled = _overflow > 0;
        Return();
    }

    protected override void OnUpdate()
    {
        if (_overflow <= 0)
            return;
        var (way, turn) = (_overflow / ScrollSpeed, (_overflow / ScrollSpeed) + PauseDuration);
        var share = Math.Min(_time % turn / way, 1);
        var distance = MathF.Round(_overflow * (_time % (2 * turn) < turn ? share : 1 - share));
        _content.Transform.Shift = new Vector2(_beginsRight ? distance : -distance, 0);
        _time += Application.Current.Clock.Delta;
    }

    protected override void OnDisabled() => Return();

    // Names come from everywhere, whatever language the player reads.
    private static bool BeginsRight(string text)
    {
        foreach (var letter in text)
        {
            if (char.IsLetter(letter))
                return letter is >= '\u0590' and <= '\u08FF';
        }
        return TextDirection.IsRightToLeft;
    }

    private void Return() => (_time, _content.Transform.Shift) = (0, Vector2.Zero);
}
