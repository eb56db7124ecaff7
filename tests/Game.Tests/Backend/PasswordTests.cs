using Harborside.Game.Backend;

namespace Harborside.Game.Tests.Backend;

public sealed class PasswordTests
{
    [Theory]
    [InlineData("oatmeal", "C70BC5621347C5995BEC44CAF18CA260179B8C17")]
    [InlineData("\u0643\u0644\u0645\u0629\u0633\u0631", "B06D12A80EEFA9F98010E5F15B2933B6491EDF12")]
    public void Password_hash_covers_letters_beyond_ASCII(string password, string hash) =>
        Assert.Equal(hash, SecurityUtils.ToHashedString(password));
}
