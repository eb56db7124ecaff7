namespace Harborside.Game.UI;

/// <summary>A progress bar of the HUD with an icon over its left end, a text, and an optional warning sign on the icon.</summary>
public sealed class Gauge : Component
{
    /// <param name="name">The name of the object.</param>
    /// <param name="picture">The icon.</param>
    /// <param name="tone">The colour of the bar.</param>
    /// <param name="start">The distance from the left edge of the view to the bar.</param>
    /// <param name="margin">The distance from the upper and lower edges of the view to the bar, which is lower than the icon.</param>
    /// <param name="covered">The part of the bar that the icon covers.</param>
    /// <param name="number">An optional text on the icon, such as the level.</param>
    public Gauge(string name, Image picture, Colour tone, float start, float margin, float covered, QVBText? number = null)
    {
        Picture = picture;
        Number = number;
        Fill = Build.New("Fill").Add(new BarFill { Tone = tone, Covered = covered });
        BackgroundFill = Build.New("Coming").Add(new BarFill { Tone = tone, Covered = covered, Colour = Colour.White.WithAlpha(0.45f) });
        var root = Build.New(name).Add(new Placement());
        var glass = Build.Ground("Glass", Surfaces.Glass);
        glass.CatchesPointer = true;
        glass.Lay(BackgroundFill, Insets.All(4)).Lay(Fill, Insets.All(4)).Lay(Words, new Insets(covered + 12, 2, 4, 0));
        root.Lay(glass, new Insets(start, margin, 0, margin)).With(picture, 0, 0.5f, start + 2, -1);
        if (number != null)
            picture.With(number, 0.5f, 0.53f);
        Warning.Object.IsActive = false;

        // On the left, because on the right it would cover the last digit.
        root.With(Warning, 0, 0, start - 12, 6);
        root.Object.Add(this);
    }

    public Image Picture { get; }

    public QVBText? Number { get; }

    public QVBText Words { get; } = Build.Text(default, new TextSize(24, true)).White().Middle();

    public BarFill Fill { get; }

    /// <summary>A fainter fill behind the other one, for the progress to come. Empty by default.</summary>
    public BarFill BackgroundFill { get; }

    public Image Warning { get; } = Build.Icon("warning", 42);
}
