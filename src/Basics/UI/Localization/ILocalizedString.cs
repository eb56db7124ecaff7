namespace Harborside.Game.UI;

/// <summary>A text for the player. It is translated only when it is shown, so it follows changes of the language.</summary>
public interface ILocalizedString
{
    string Translate();
}
