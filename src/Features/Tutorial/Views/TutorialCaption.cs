using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A short text below the target of the hand, or above it if there is no room.</summary>
public sealed class TutorialCaption : TutorialTransformFollower
{
    // The gap above the target is wider, because popups have texts above their buttons.
    private const float Gap = 44, GapAbove = 142, Margin = 24, MaxTextWidth = 460;

    private (bool IsBelow, float Tip) _shape;
    private (BaseIslandView Island, BuildingPreviewView View)? _subject;

    public TutorialCaption(Camera uiCamera)
        : base(uiCamera)
    {
        var note = Build.Hint(Text);
        Background = note.Object.Get<Surface>()!;
        new SceneObject("Caption", new UIRect()).Add(this).With(note, 0.5f, 0.5f);
    }

    public Surface Background { get; }

    public QVBText Text { get; } = Build.Strong().Wrapped();

    /// <summary>Shows the caption at a UI component.</summary>
    /// <param name="target">The component.</param>
    /// <param name="words">The text.</param>
    /// <param name="subject">A building that the text explains and that the player can move. If it comes close, the caption moves to the top
    /// of the screen.</param>
    public void ShowOnUI(Component target, UIText words, (BaseIslandView Island, BuildingPreviewView View)? subject)
    {
        SetText(words);
        _subject = subject;
        ShowOnUI(target);
    }

    protected override void Place(Rect area)
    {
        var (screen, size) = (Object.Parent!.Rect.Rect, Background.Object.Rect.Rect.Size);
        var left = QVBUtilities.Clamp(area.Centre.X - (size.X / 2), screen.X + Margin, screen.Right - Margin - size.X);
        var isBelow = area.Y - Gap - size.Y > screen.Y + Margin;
        var bottom = isBelow ? area.Y - Gap - size.Y : area.Top + GapAbove;
        if (IsSubjectAt(new Rect(left, bottom, size.X, size.Y)))
            (isBelow, bottom) = (false, screen.Top - Margin - size.Y);
        Transform.Position = new Vector3(left + (size.X / 2), bottom + (size.Y / 2), 0);
        var shape = (isBelow, MathF.Round(Surfaces.FindTip(area.Centre.X - left, size.X), 2));
        if (shape == _shape)
            return;
        _shape = shape;
        Background.Style = isBelow ? Surfaces.HintAt(TextDirection.IsRightToLeft ? 1 - shape.Item2 : shape.Item2) : Surfaces.Sheet(28, 6);
    }

    // A short text gets one line; longer ones are wrapped at the maximum width.
    private void SetText(UIText words)
    {
        Text.LocalizedString = words.Value;
        Text.Wide(-1);
        Text.Wide(Math.Min(MaxTextWidth, Text.Object.GetLayoutSize(Axis.Horizontal).Preferred));
    }

    private bool IsSubjectAt(Rect place) =>
        _subject is { View.IsDestroyed: false } subject
        && FindOnScreen(subject.Island, subject.View.Bounds) is { } picture && ToScreen(picture).Overlaps(place);
}
