using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Draws particles as part of the UI, so that masks and the draw order of views apply to them.</summary>
public sealed class UIParticleRenderer(ParticleSystem system) : Graphic
{
    /// <summary>More particles aren't drawn, because a mesh has room for 65,536 vertices.</summary>
    public const int MaxParticles = 14000;

    private int _lastCount;

    /// <summary>The particle system, a component of the same object.</summary>
    public ParticleSystem ParticleSystem => system;

    protected override void OnLateUpdate()
    {
        if (system.Count + _lastCount > 0)
            Change();
        _lastCount = system.Count;
    }

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        // Particles that don't move along with the object have their size in world units, like their position.
        var scale = system.Effect.IsLocal ? 1 : MathF.Max(Transform.WorldScale, 0.001f);
        foreach (ref readonly var particle in system.Particles[..Math.Min(system.Count, MaxParticles)])
        {
            var sprite = system.GetSprite(particle);
            var centre = system.Effect.IsLocal ? particle.Position : Transform.ToLocal(particle.Position);
            var (sin, cos) = MathF.SinCos(particle.Rotation * (-MathF.PI / 180));
            var halfSize = particle.Size / scale / 2;
            var right = new Vector2(cos, sin) * halfSize;
            var up = new Vector2(-sin, cos) * halfSize * sprite.Rectangle.Height / sprite.Rectangle.Width;
            var uv = sprite.Uv;
            mesh.Add(sprite.Texture,
            [
                new Vertex(centre - right + up, new Vector2(uv.X, uv.Top), particle.Colour),
                new Vertex(centre + right + up, uv.Max, particle.Colour),
                new Vertex(centre + right - up, new Vector2(uv.Right, uv.Y), particle.Colour),
                new Vertex(centre - right - up, uv.Min, particle.Colour),
            ]);
        }
    }
}
