using System.Numerics;

namespace Harborside.Engine;

/// <summary>An object under a point of the screen, and the camera that shows it there.</summary>
/// <param name="Point">The same point in world coordinates.</param>
public readonly record struct Hit(SceneObject? Object, Camera? Camera, Vector2 Point);
