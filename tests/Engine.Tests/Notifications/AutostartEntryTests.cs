using System.Xml.Linq;

namespace Harborside.Engine.Tests;

public sealed class AutostartEntryTests
{
    private readonly AutostartEntry _entry = new("hens-7", "Hen House", ["--remind", "--data", "/my hens/100%"]);

    [Fact]
    public void Entries_for_Linux_and_macOS_contain_the_program_and_its_arguments()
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
