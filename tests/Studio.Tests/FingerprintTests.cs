/*
 * Checks how sensitive fingerprints are by comparing a baseline cottage with variants that
 * Describe builds from other colours or an altered mesh.
 */
using System.Numerics;

namespace Harborside.Studio.Tests;

public sealed class FingerprintTests
{
    /// <summary>
    /// These colours must stay those of Homes.Sunny; otherwise the test that moves the mesh would
    /// pass because of the colours alone.
    /// </summary>
    private static readonly string Cottage = Describe(new(0xFFDF98, 0xEE5A34, 0x2499B0));

    [Fact]
    public void Fingerprint_changes_with_the_smallest_change_of_a_colour() =>
        Assert.False(Fingerprint.Match(Cottage, Describe(new(0xFFDF98, 0xEE5A35, 0x2499B0))));

    [Fact]
    public void Fingerprint_changes_if_a_mesh_moves_by_a_pixel() =>
        Assert.False(Fingerprint.Match(Cottage, Describe(Homes.Sunny, m => m.Moved(new Vector3(0.005f, 0, 0)))));

    /// <summary>
    /// 1.0000001f is the next float above 1, so coordinates change by no more than rounding would
    /// change them.
    /// </summary>
    [Fact]
    public void Fingerprint_ignores_rounding_differences_between_machines() =>
        Assert.True(Fingerprint.Match(Cottage, Describe(Homes.Sunny, m => m.Scaled(1.0000001f, Vector3.Zero))));

    private static string Describe(Scheme scheme, Func<Mesh, Mesh>? change = null)
    {
        var (fingerprint, mesh) = (new Fingerprint(), Homes.Cottage(scheme));
        (change?.Invoke(mesh) ?? mesh).Describe(fingerprint);
        return fingerprint.ToString();
    }
}
