using System.Net;
using Harborside.Game.Backend;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Backend;

/// <summary>Which names of accounts count as the same, and which are refused.</summary>
public sealed class AccountNameTests : IDisposable
{
    private const string HomeAddress = "10.0.0.1";
    private const string Register = "api/harborside/users/createUserUsernamePassword";
    private const string SignIn = "api/harborside/auth/authenticateUsernamePassword";
    private const HttpStatusCode Refused = (HttpStatusCode)418;

    private readonly TestServer _server = new();
    private readonly ProxiedClients _clients;

    public AccountNameTests() => _clients = new ProxiedClients(_server);

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
    }

    [Theory]
    [InlineData("Мария", "мАРИЯ", HttpStatusCode.OK)]
    [InlineData("Мария", "Марина", Refused)]
    [InlineData("Jos\u00E9", "JOSE\u0301", HttpStatusCode.OK)]
    [InlineData("Anna Maria", "Anna\u00A0Maria", HttpStatusCode.OK)]
    [InlineData("Anna Maria", "AnnaMaria", Refused)]
    public async Task Case_and_encoding_of_a_name_make_no_difference(string name, string other, HttpStatusCode signedIn)
    {
        await _clients.SignUpAsync(name, HomeAddress);
        Assert.Equal(signedIn, await _clients.SendAsync(SignIn, $"username={other}&password=oatmeal", HomeAddress));
        var registered = signedIn is Refused ? HttpStatusCode.OK : Refused;
        Assert.Equal(registered, await _clients.SendAsync(Register, $"username={other}&password=porridge", HomeAddress));
    }

    [Theory]
    [InlineData("Wilma\u202Etxt")]
    [InlineData("\u2067Wilma")]
    [InlineData("Wil\u200Bma")]
    [InlineData("Wilma\uFFFE")]
    public async Task Names_with_invisible_characters_are_refused(string name) =>
        Assert.Equal(HttpStatusCode.BadRequest, await _clients.SendAsync(Register, $"username={name}&password=oatmeal", HomeAddress));

    [Theory]
    [InlineData("Al ")]
    [InlineData("WILMA WINTERWORTH OF WUTHERING WATERS AND WINDMILLS")]
    public void Name_of_a_wrong_length_fits_into_its_field_and_is_refused_with_a_message(string name)
    {
        using var stage = new PopupStage(server: _server.Address);
        stage.Popups.RequestSinglePopup(new TavrinRegisterPopupRequest());
        stage.Window.Frames(60);
        var popup = Assert.IsType<TavrinRegisterPopup>(stage.View.TopPopup);
        (popup.Username.Text, popup.Password.Text) = (name, "oatmeal");
        stage.Window.AssertTextsFit();
        popup.Object.GetInChildren<QVBButton>().Single(button => button.Texts is [{ Text: "Create account" }]).Click();
        Assert.Equal("tavrin_error", (stage.Popups.TopPopupRequest as GenericPopupRequest)?.AnalyticsScreenName);
    }
}
