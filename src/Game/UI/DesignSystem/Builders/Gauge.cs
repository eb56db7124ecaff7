namespace Harborside.Game.UI;

/// <summary>A bar of the HUD: a picture over its beginning, numbers in it, perhaps a warning on the picture.</summary>
public sealed class Gauge : Component
{
    /// <param name="start">Where the bar begins, below the picture.</param>
    /// <param name="margin">How much lower than the picture it is at each edge.</param>
    /// <param name="covered">How much of the bar lies below the picture.</param>
    /// <param name="number">On the picture: the level.</param>
    public Gauge(string name, Image picture, Colour tone, float start, float margin, float covered, QVBText? number = null)
    {
        (Picture, Number, Fill) = (picture, number, Build.New("Fill").Add(new BarFill { Tone = tone, Covered = covered }));
        var root = Build.New(name).Add(new Placement());
        var glass = Build.Ground("Glass", Surfaces.Glass);
        glass.CatchesPointer = true;
        glass.Lay(Fill, Insets.All(4)).Lay(Words, new Insets(covered + 12, 2, 4, 0));
        root.Lay(glass, new Insets(start, margin, 0, margin)).With(picture, 0, 0.5f, start + 2, -1);
        if (number != null)
            picture.With(number, 0.5f, 0.53f);
        Warning.Object.IsActive = false;

        // At the other end it would lie over the last digit.
        root.With(Warning, 0, 0, start - 18, 6);
        root.Object.Add(this);
    }

    public Image Picture { get; }

    public QVBText? Number { get; }

    public QVBText Words { get; } = Build.Text(default, new TextSize(24, true)).White().Middle();

    public BarFill Fill { get; }

    public Image Warning { get; } = Build.Icon("warning", 42);
}
