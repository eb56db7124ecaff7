namespace Harborside.Engine.Tests;

public sealed class DesktopTests
{
    [Theory]
    [InlineData("https://example.org/a?b=c", "https://example.org/a?b=c")]
    [InlineData("mailto:help@example.org?body=It's \"broken\"", "mailto:help@example.org?body=It's%20%22broken%22")]
    [InlineData("", null)]
    [InlineData("example.org", null)]
    [InlineData("file:///usr/bin/true", null)]
    [InlineData("market://details?id=1", null)]
    [InlineData("C:\\Windows\\notepad.exe", null)]
    public void Only_web_and_mail_addresses_are_opened(string address, string? opened)
    {
        var desktop = new Desktop();
        desktop.Open(address);
        Assert.Equal(opened, desktop.OpenedAddress);
    }
}
