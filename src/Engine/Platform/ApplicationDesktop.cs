namespace Harborside.Engine;

public sealed partial class Application
{
    /// <summary>The player's desktop. Opening a window replaces it with a <see cref="SystemDesktop"/>.</summary>
    public Desktop Desktop { get; set; } = new();
}
