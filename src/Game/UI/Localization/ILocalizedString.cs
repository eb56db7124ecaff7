namespace Harborside.Game.UI;

/// <summary>Something for the player to read. It is translated when it is shown, so it may be older than the choice of language.</summary>
public interface ILocalizedString
{
    string Translate();
}
