namespace Harborside.Game.UI;

/// <summary>A component that looks different in another language. It is told about the choice of one wherever it stands in a scene.</summary>
public interface ICultureListener
{
    void OnCultureChanged();
}
