namespace Harborside.Game.UI;

/// <summary>What is added to a value, in a coloured pill behind it.</summary>
public sealed class Addition : Component
{
    private readonly QVBText _words;
    private readonly SceneObject _pill;

    public Addition(SurfaceStyle ground, Colour ink)
    {
        _words = Build.Words(default, Build.SignSize).Ink(ink).Middle();
        var pill = Build.Framed(ground, _words, new Insets(10, 0, 10, 0)).AtLeast(70).High(36);
        _pill = pill.Object;
        Build.Row(0, pill).Object.Add(this).AtLeast(70).High(36);
    }

    /// <param name="text">Nothing hides the pill.</param>
    /// <param name="keepsRoom">Whether other values of the column have one: then all of them stand below each other.</param>
    public void Show(ILocalizedString? text, bool keepsRoom)
    {
        Object.IsActive = keepsRoom;
        _pill.IsActive = text != null;
        _words.LocalizedString = text;
    }
}
