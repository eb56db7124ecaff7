using System.Net;

namespace Harborside.Engine;

/// <summary>
/// The proxy of the system, except for servers in the player's own network. These may use plain HTTP, so a proxy could read passwords.
/// </summary>
internal sealed class SystemProxy : IWebProxy
{
    public ICredentials? Credentials
    {
        get => HttpClient.DefaultProxy.Credentials;
        set => HttpClient.DefaultProxy.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => OwnNetwork.Contains(host) || HttpClient.DefaultProxy.IsBypassed(host);
}
