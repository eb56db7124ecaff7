using System.Numerics;

namespace Harborside.Studio;

/// <summary>A summit with ridges that run down from it.</summary>
public sealed record SnowyPeak(Vector2 Place, float Reach, float Height, int Seed)
{
    private const int Ridges = 7;

    public float HeightAt(Vector2 p)
    {
        var away = Round(Vector2.Distance(p, Place), 0.13f) / Reach;
        if (away > 1.3f) return 0;
        // Hollows between the ridges.
        var turn = TurnAt(p);
        var hollow = Round(2 * (turn - MathF.Floor(turn)) - 1, 0.12f);
        away *= 0.80f + 0.45f * hollow * Noise.Step(0, 0.3f, away) + 0.12f * Noise.Smooth(p * 2.2f, Seed + 1) * Noise.Step(1, 0.3f, away);
        return away >= 1 ? 0 : Height * MathF.Pow(1 - away, 2.1f);
    }

    /// <summary>Returns a distance without the sharp edge at 0.</summary>
    private static float Round(float away, float reach) => MathF.Sqrt(away * away + reach * reach);

    /// <summary>Returns how much snow fills the chutes between the rocks, from 0 to 1.</summary>
    public float ChuteAt(Vector2 p) =>
        Noise.Smooth(new(3.2f * TurnAt(p), 0.9f * Vector2.Distance(p, Place)), Seed) * 0.7f + 0.3f * Noise.Cloud(p * 1.6f, 52);

    /// <summary>Returns the number of the ridge at a position. Ridges wind on their way down.</summary>
    private float TurnAt(Vector2 p) =>
        (MathF.Atan2(p.Y - Place.Y, p.X - Place.X) / MathF.Tau + 1) * Ridges + 0.9f * (Noise.Smooth(p * 0.7f, Seed) - 0.5f);
}
