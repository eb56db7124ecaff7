using System.Numerics;

namespace Harborside.Engine;

/// <summary>What lies under a point of the screen.</summary>
/// <param name="Point">Where it was hit, in the world of the camera that sees it.</param>
public readonly record struct Hit(SceneObject? Object, Camera? Camera, Vector2 Point);
