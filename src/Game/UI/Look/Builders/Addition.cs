namespace Harborside.Game.UI;

/// <summary>What is added to a value, in a coloured pill behind it.</summary>
public sealed class Addition : Component
{
    public required QVBText Words { get; init; }

    public required SceneObject Pill { get; init; }

    /// <param name="text">Nothing hides the pill.</param>
    /// <param name="keepsRoom">Whether other values of the column have one: then all of them stand below each other.</param>
    public void Show(ILocalizedString? text, bool keepsRoom)
    {
        Object.IsActive = keepsRoom;
        Pill.IsActive = text != null;
        Words.LocalizedString = text;
    }
}
