namespace Harborside.Engine;

public sealed partial class Application
{
    /// <summary>Whoever opens a window puts a <see cref="SystemDesktop"/> here.</summary>
    public Desktop Desktop { get; set; } = new();
}
