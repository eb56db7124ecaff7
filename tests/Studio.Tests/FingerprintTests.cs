using System.Numerics;

namespace Harborside.Studio.Tests;

public sealed class FingerprintTests
{
    private static readonly string Cottage = Describe(new(0xFFDF98, 0xEE5A34, 0x2499B0));

    [Fact]
    public void One_step_of_one_colour_counts() => Assert.False(Fingerprint.Match(Cottage, Describe(new(0xFFDF98, 0xEE5A35, 0x2499B0))));

    [Fact]
    public void A_wall_that_moves_by_a_pixel_counts() =>
        Assert.False(Fingerprint.Match(Cottage, Describe(Homes.Sunny, m => m.Moved(new Vector3(0.005f, 0, 0)))));

    [Fact]
    public void The_last_digits_of_another_machine_do_not_count() =>
        Assert.True(Fingerprint.Match(Cottage, Describe(Homes.Sunny, m => m.Scaled(1.0000001f, Vector3.Zero))));

    private static string Describe(Scheme scheme, Func<Mesh, Mesh>? change = null)
    {
        var (fingerprint, mesh) = (new Fingerprint(), Homes.Cottage(scheme));
        (change?.Invoke(mesh) ?? mesh).Describe(fingerprint);
        return fingerprint.ToString();
    }
}
