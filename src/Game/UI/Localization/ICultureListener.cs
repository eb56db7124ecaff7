namespace Harborside.Game.UI;

/// <summary>A component that looks different in another language. It hears of the choice wherever it stands in a scene.</summary>
public interface ICultureListener
{
    void OnCultureChanged();
}
