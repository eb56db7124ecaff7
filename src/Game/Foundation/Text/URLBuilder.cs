using System.Text;

namespace Harborside.Game.Foundation;

/// <summary>Adds query parameters to an address. Names and values are added as they stand.</summary>
public sealed class URLBuilder(string baseAddress)
{
    private readonly StringBuilder _url = new(baseAddress);
    private char _separator = '?';

    public URLBuilder AddParameter(string name, string value)
    {
        _url.Append(_separator).Append(name).Append('=').Append(value);
        _separator = '&';
        return this;
    }

    public override string ToString() => _url.ToString();
}
