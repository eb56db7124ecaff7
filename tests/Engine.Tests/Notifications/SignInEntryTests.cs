using System.Xml.Linq;

namespace Harborside.Engine.Tests;

public sealed class SignInEntryTests
{
    private readonly SignInEntry _entry = new("hens-7", "Hen House", ["--remind", "--data", "/my hens/100%"]);

    [Fact]
    public void Each_system_is_told_which_program_to_start_with_which_words()
    {
        Assert.Contains(
            """
            TryExec=/my games/hens
            Exec="/my games/hens" "--remind" "--data" "/my hens/100%%"

            """,
            _entry.DescribeForLinux("/my games/hens"), StringComparison.Ordinal);
        Assert.Equal(
            ["hens-7", "/a<b/hens", "--remind", "--data", "/my hens/100%"],
            XDocument.Parse(_entry.DescribeForMac("/a<b/hens")).Descendants("string").Select(static word => word.Value));
    }
}
