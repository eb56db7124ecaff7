namespace Harborside.Game.UI;

/// <summary>A coloured pill that shows the bonus that is added to a value.</summary>
public sealed class BonusLabel : Component
{
    private readonly QVBText _words;

    public BonusLabel(SurfaceStyle ground, Colour ink)
    {
        _words = Build.Text(default, Build.SignSize).Ink(ink).Middle();
        Build.Framed(ground, _words, new Insets(10, 0, 10, 0)).Object.Add(this).AtLeast(70).High(36);
    }

    /// <param name="text">The text, or null to hide the pill.</param>
    public void Show(ILocalizedString? text)
    {
        Object.IsActive = text != null;
        _words.LocalizedString = text;
    }
}
