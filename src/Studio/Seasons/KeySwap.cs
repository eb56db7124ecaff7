using System.Numerics;

namespace Harborside.Studio;

/// <summary>Pictures for the exchange of keys with Marlo: his tent, his boat and a quay.</summary>
public sealed class KeySwap : ICatalogue
{
    private const float Deck = 0.20f;

    public IEnumerable<IStudioWork> Works =>
    [
        Seen("ui-event-swap", new(1, 1, 0), 1.9f, TradersTent.Tent),
        Seen("ui-swap-quay", new(0.7f, 0.7f, 0), 1.9f, Quay),
        Seen("ui-swap-boat", Vector3.Zero, 2.4f, Boat),
    ];

    private static SolidPicture Seen(string name, Vector3 middle, float scale, Func<Mesh> build) =>
        new(Category.Interface, name, Vector3.Zero, () => [build().Scaled(scale, middle)]);

    /// <summary>Builds the boat from the side, heading to the right.</summary>
    private static Mesh Boat()
    {
        var mesh = new Mesh();
        mesh.Put(TradersTent.Vessel(), Vector3.Zero, heading: -45);
        return mesh;
    }

    /// <summary>Builds the quay.</summary>
    private static Mesh Quay()
    {
        var mesh = new Mesh();
        for (var i = 0; i < 13; i++)
        {
            mesh.Box(new(0.05f + (i * 0.1f), 0.05f, Deck - 0.04f), new(0.092f, 0, 0), new(0, 1.3f, 0), new(0, 0, 0.04f),
                Paint.Plaster(i % 3 == 0 ? 0xB9834Au : 0xCB955Au));
        }
        foreach (var (u, v) in new[] { (0.1f, 1.36f), (0.72f, 1.36f), (1.34f, 1.36f), (1.34f, 0.72f), (1.34f, 0.1f) })
        {
            mesh.Lathe(new(u, v, -0.02f), [new(0.05f, 0), new(0.05f, 0.34f), new(0, 0.37f)], Paint.Trunk, 12);
            mesh.Foam(u, v, 0.055f, 0.035f, seed: (int)(u * 7));
        }
        mesh.Box(new(0.14f, 0.16f, Deck), new(0.34f, 0, 0), new(0, 0.34f, 0), new(0, 0, 0.28f), Paint.Planks(0xD8A262));
        mesh.Box(new(0.18f, 0.62f, Deck), new(0.24f, 0, 0), new(0, 0.24f, 0), new(0, 0, 0.20f), Paint.Planks(0xB9834A));
        mesh.Lamp(0.62f, 0.20f, 0.72f, Deck);
        return mesh;
    }
}
