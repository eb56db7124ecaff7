using Harborside.Game.Core;

namespace Harborside.Game.Tests.Core;

public sealed class SupportMailTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Support_mail_contains_the_text_of_the_player_unchanged()
    {
        var mail = new Uri(QVBGameConstants.GetSupportEmailString("abc", "1 + 1 = 3 & more?"));
        var parts = mail.Query.TrimStart('?').Split('&').Select(part => Uri.UnescapeDataString(part[(part.IndexOf('=') + 1)..])).ToList();
        Assert.Equal("Harborside Support Request", parts[0]);
        Assert.Contains("\n\n1 + 1 = 3 & more?\n\n###", parts[1]);
        Assert.Matches(@"###\nPlayerId: abc\nGame Version: 1\.1\.1 \((Debug )?Build 89664\)\n\n$", parts[1]);
    }
}
