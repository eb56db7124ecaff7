namespace Harborside.Engine;

/// <summary>What a frame asks of window, input, canvases and drawing; without a window these steps do nothing.</summary>
public sealed partial class Application
{
    private void ReadWindowEvents()
    {
    }

    private void HandleInput()
    {
    }

    private void LayOut()
    {
    }

    private void Draw()
    {
    }

    private void ReleaseDevices()
    {
    }
}
