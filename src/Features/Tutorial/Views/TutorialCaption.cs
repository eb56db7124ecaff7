using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>
/// A few words below what the hand shows, or above it where there is no room. What they speak of is never covered by them.
/// </summary>
public sealed class TutorialCaption : TutorialTransformFollower
{
    // The wider gap leaves room for the lines above a popup's buttons.
    private const float Gap = 44, GapAbove = 142, Margin = 24, WidestText = 460;

    private (bool IsBelow, float Tip) _shape;
    private (BaseIslandView Island, GridObjectBaseView View)? _subject;
    private Component? _warning;

    public TutorialCaption(Camera uiCamera)
        : base(uiCamera)
    {
        var note = Build.Hint(Text);
        Ground = note.Object.Get<Surface>()!;
        new SceneObject("Caption", new UIRect()).Add(this).With(note, 0.5f, 0.5f);
    }

    public Surface Ground { get; }

    public QVBText Text { get; } = Build.Strong().Wrapped();

    /// <param name="subject">What they speak of, if that moves. They go up when it comes their way.</param>
    /// <param name="warning">What may appear above the target. They make room for it.</param>
    public void ShowOnUI(Component target, UIText words, (BaseIslandView Island, GridObjectBaseView View)? subject, Component? warning)
    {
        Say(words);
        (_subject, _warning) = (subject, warning);
        ShowOnUI(target);
    }

    public void ShowOnIsland(BaseIslandView island, GridArea area, UIText words)
    {
        Say(words);
        (_subject, _warning) = (null, null);
        ShowOnIsland(island, area);
    }

    protected override void Place(Rect area)
    {
        var (screen, size) = (Object.Parent!.Rect.Rect, Ground.Object.Rect.Rect.Size);
        var left = QVBUtilities.Clamp(area.Centre.X - (size.X / 2), screen.X + Margin, screen.Right - Margin - size.X);
        var isBelow = area.Y - Gap - size.Y > screen.Y + Margin;
        var foot = isBelow ? area.Y - Gap - size.Y : area.Top + GapAbove;
        if (!isBelow && Find(_warning) is { } warning)
            foot = Math.Max(foot, ToScreen(warning).Top + Margin);
        if (IsSubjectAt(new Rect(left, foot, size.X, size.Y)))
            (isBelow, foot) = (false, screen.Top - Margin - size.Y);
        Transform.Position = new Vector3(left + (size.X / 2), foot + (size.Y / 2), 0);
        var shape = (isBelow, MathF.Round(Surfaces.FindTip(area.Centre.X - left, size.X), 2));
        if (shape == _shape)
            return;
        _shape = shape;
        Ground.Style = isBelow ? Surfaces.HintAt(TextDirection.IsRightToLeft ? 1 - shape.Item2 : shape.Item2) : Surfaces.Sheet(28, 6);
    }

    // Short ones stand in one line.
    private void Say(UIText words)
    {
        Text.LocalizedString = words.Value;
        Text.Wide(-1);
        Text.Wide(Math.Min(WidestText, Text.Object.GetLayoutSize(Axis.Horizontal).Preferred));
    }

    private bool IsSubjectAt(Rect place) =>
        _subject is { View: { IsDestroyed: false, RendererGroup: { } pictures } } subject
        && FindOnScreen(subject.Island, pictures.MainRenderer.Bounds) is { } picture && ToScreen(picture).Overlaps(place);
}
