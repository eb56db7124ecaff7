namespace Harborside.Game.UI;

/// <summary>What is added to a value, in a coloured pill behind it.</summary>
public sealed class BonusLabel : Component
{
    private readonly QVBText _words;

    public BonusLabel(SurfaceStyle ground, Colour ink)
    {
        _words = Build.Text(default, Build.SignSize).Ink(ink).Middle();
        Build.Framed(ground, _words, new Insets(10, 0, 10, 0)).Object.Add(this).AtLeast(70).High(36);
    }

    /// <param name="text">Nothing hides the pill.</param>
    public void Show(ILocalizedString? text)
    {
        Object.IsActive = text != null;
        _words.LocalizedString = text;
    }
}
