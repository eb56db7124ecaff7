using System.Text;

namespace Harborside.Game.Foundation;

/// <summary>Adds parameters to an address that has none yet. Escape values that may contain special characters.</summary>
public sealed class URLBuilder(string baseAddress)
{
    private readonly StringBuilder _text = new(baseAddress);
    private char _separator = '?';

    public URLBuilder AddParameter(string name, string value)
    {
        _text.Append($"{_separator}{name}={value}");
        _separator = '&';
        return this;
    }

    public override string ToString() => _text.ToString();
}
