namespace Harborside.Game.UI;

/// <summary>Something for the player to read, translated when it is shown.</summary>
public interface ILocalizedString
{
    string Translate();
}
