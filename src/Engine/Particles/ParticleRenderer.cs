using System.Numerics;

namespace Harborside.Engine;

/// <summary>Draws the particles of a system in the world.</summary>
public sealed class ParticleRenderer(ParticleSystem system) : Renderer
{
    public ParticleSystem System { get; } = system;

    protected internal override void OnLateUpdate()
    {
        if (System.Count > 0)
            Change();
    }

    protected internal override void Draw(DrawList list)
    {
        var (right, up) = GetAxes();
        foreach (ref readonly var particle in System.Particles)
        {
            var sprite = System.GetSprite(particle);
            var (sin, cos) = MathF.SinCos(particle.Rotation * (-MathF.PI / 180));
            var width = particle.Size * ((right * cos) + (up * sin));
            var height = particle.Size * sprite.Rectangle.Height / sprite.Rectangle.Width * ((up * cos) - (right * sin));
            var corner = GetPosition(particle) - ((width + height) / 2);
            var corners = sprite.WholeMesh;
            var mesh = list.AddQuads(
                Key, sprite.Texture, Material, corners.Length, sprite.Rectangle.Width / MathF.Max(width.Length(), 0.001f));
            for (var index = 0; index < mesh.Length; index++)
            {
                var (offset, uv) = corners[index];
                var position = new Vector3(corner + (width * offset.X) + (height * offset.Y), Depth);
                mesh[index] = new Vertex(position, sprite.Texture.ToAtlasUv(uv), particle.Colour) { Layer = sprite.Texture.Layer };
            }
        }
    }

    protected override Rect Build()
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        var largest = 0f;
        foreach (ref readonly var particle in System.Particles)
        {
            var position = GetPosition(particle);
            min = Vector2.Min(min, position);
            max = Vector2.Max(max, position);
            largest = MathF.Max(largest, particle.Size);
        }
        var (right, up) = GetAxes();
        return System.Count == 0 ? default : Rect.Between(min, max).Grow(largest * MathF.Max(right.Length(), up.Length()) * 2);
    }

    private Vector2 GetPosition(in Particle particle) =>
        System.Effect.IsLocal ? System.Transform.ToWorld(particle.Position) : particle.Position;

    // The vectors from the left to the right and from the bottom to the top of a particle of size 1.
    private (Vector2 Right, Vector2 Up) GetAxes()
    {
        if (!System.Effect.IsLocal || System.Effect.KeepsSize)
            return (Vector2.UnitX, Vector2.UnitY);
        ref readonly var world = ref System.Transform.World;
        return (new Vector2(world.M11, world.M12), new Vector2(world.M21, world.M22));
    }
}
