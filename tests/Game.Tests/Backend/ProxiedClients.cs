using System.Net;
using System.Net.Http.Json;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>Clients with different addresses, which reach the server through a proxy that passes these on.</summary>
internal sealed class ProxiedClients(TestServer server) : IDisposable
{
    private const string FormType = "application/x-www-form-urlencoded";

    private readonly HttpClient _client = new() { BaseAddress = new Uri(server.Address) };

    public static StringContent Form(string form) => new(form, null, FormType);

    public void Dispose() => _client.Dispose();

    /// <summary>Creates an account and returns a session of it.</summary>
    public async Task<string> SignUpAsync(string name, string from)
    {
        Assert.Equal(HttpStatusCode.OK, await SendAsync("api/harborside/users/createUserUsernamePassword", GetLogin(name), from));
        return await SignInAsync(name, from);
    }

    /// <summary>Returns a new session of an existing account.</summary>
    public async Task<string> SignInAsync(string name, string from)
    {
        using var response = await PostAsync("api/harborside/auth/authenticateUsernamePassword", Form(GetLogin(name)), from);
        return (await response.Content.ReadFromJsonAsync<UserAuthenticateResponse>())!.SessionToken;
    }

    public Task<HttpStatusCode> SendAsync(string path, string form, string from, string session = "") => SendAsync(path, Form(form), from, session);

    public async Task<HttpStatusCode> SendAsync(string path, HttpContent content, string from, string session = "")
    {
        using var response = await PostAsync(path, content, from, session);
        return response.StatusCode;
    }

    public Task<HttpResponseMessage> PostAsync(string path, HttpContent content, string from, string session = "")
    {
        var request = new HttpRequestMessage(HttpMethod.Post, path) { Content = content };
        request.Headers.Add("AuthAPIKey", "");
        request.Headers.Add("X-Forwarded-For", $"1.2.3.4, {from}");
        request.Headers.TryAddWithoutValidation("Authorization", $"Bearer {session}");
        return _client.SendAsync(request);
    }

    private static string GetLogin(string name) => $"username={name}&password=oatmeal";
}
