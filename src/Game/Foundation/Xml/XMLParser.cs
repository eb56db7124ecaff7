using System.Text;

namespace Harborside.Game.Foundation;

/// <summary>
/// Reads simple XML without checking its structure: comments and declarations are skipped, an end tag closes the open element whatever its
/// name, and double quotes outside of attributes are dropped.
/// </summary>
public sealed class XMLParser(string text)
{
    private readonly StringBuilder _token = new();
    private readonly List<XMLAttribute> _attributes = [];
    private State _state;
    private State _stateBeforeEntity;
    private int _entityStart;
    private string _elementName = "";
    private string _attributeName = "";
    private XMLElement? _root;
    private XMLElement? _current;

    private enum State
    {
        Outside,
        Skipped,
        StartTag,
        EndTag,
        AttributeName,
        AttributeAssignment,
        AttributeValue,
        Text,
        Entity,
    }

    /// <summary>The first element of the text, or null if there is none.</summary>
    public XMLElement? Parse()
    {
        for (var index = 0; index < text.Length; index++)
        {
            switch (text[index], _state)
            {
                case ('<', _) when index == text.Length - 1:
                    throw new FormatException("The text ends inside a tag");
                case ('<', _):
                    index += OpenTag(text[index + 1]);
                    break;
                case ('>', _):
                    CloseTag(isEmptyElement: index > 0 && text[index - 1] == '/');
                    break;
                case ('&', _):
                    (_stateBeforeEntity, _state, _entityStart) = (_state, State.Entity, _token.Length);
                    break;
                case (';', State.Entity):
                    EndEntity();
                    break;
                case ('"', State.AttributeAssignment):
                    _state = State.AttributeValue;
                    break;
                case ('"', State.AttributeValue):
                    _attributes.Add(new XMLAttribute(_attributeName, TakeToken()));
                    _state = State.AttributeName;
                    break;
                case (' ', State.StartTag):
                    _elementName = TakeToken();
                    _state = State.AttributeName;
                    break;
                case ('=', State.AttributeName):
                    _attributeName = TakeToken().Trim();
                    _state = State.AttributeAssignment;
                    break;
                case (' ', not (State.Text or State.AttributeValue)):
                case ('"', _):
                case ('=', State.AttributeAssignment):
                    break;
                case (var character, _):
                    _token.Append(character);
                    break;
            }
        }
        return _root;
    }

    private static char ParseEntityReference(string name) => name switch
    {
        "lt" => '<',
        "gt" => '>',
        "quot" => '"',
        "apos" => '\'',
        "amp" => '&',
        _ => '\0',
    };

    // Returns how many characters to skip after the opening bracket.
    private int OpenTag(char next)
    {
        if (_state == State.Text)
            AddText(_token.ToString());
        _token.Clear();
        _state = next switch
        {
            '!' or '?' => State.Skipped,
            '/' => State.EndTag,
            _ => _state == State.Skipped ? State.Skipped : State.StartTag,
        };
        return next is '!' or '?' or '/' ? 1 : 0;
    }

    private void CloseTag(bool isEmptyElement)
    {
        var token = TakeToken();
        if (_state == State.StartTag)
            StartElement(isEmptyElement ? token[..^1] : token);
        else if (_state is State.AttributeName or State.AttributeAssignment or State.AttributeValue)
            StartElement(_elementName);
        else
            isEmptyElement = false;
        if (isEmptyElement || _state == State.EndTag)
            _current = _current?.Parent ?? _root;
        _state = State.Text;
    }

    private void EndEntity()
    {
        var name = _token.ToString(_entityStart, _token.Length - _entityStart);
        _token.Length = _entityStart;
        _token.Append(ParseEntityReference(name));
        _state = _stateBeforeEntity;
    }

    private void StartElement(string name)
    {
        var element = new XMLElement(name.Trim(), _current);
        element.Attributes.AddRange(_attributes);
        _attributes.Clear();
        _current?.Children.Add(element);
        _root ??= element;
        _current = element;
    }

    private void AddText(string value)
    {
        if (_current == null || string.IsNullOrWhiteSpace(value))
            return;
        if (_current.Children.LastOrDefault() is XMLText last)
            last.Value += value;
        else
            _current.Children.Add(new XMLText(value));
    }

    private string TakeToken()
    {
        var token = _token.ToString();
        _token.Clear();
        return token;
    }
}
