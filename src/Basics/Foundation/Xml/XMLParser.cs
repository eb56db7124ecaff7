using System.Text;

namespace Harborside.Game.Foundation;

/// <summary>
/// Reads simple XML without checking its structure: comments and declarations are skipped, an end tag closes the open element whatever its
/// name, and double quotes outside of attributes are dropped. Derived classes can handle each part of the text themselves.
/// </summary>
public class XMLParser(string text = "")
{
    private static readonly (string Name, char Character)[] Entities = [("amp", '&'), ("quot", '"'), ("apos", '\''), ("gt", '>'), ("lt", '<')];

    private readonly StringBuilder _token = new();
    private readonly List<XMLAttribute> _attributes = [];
    private State _state;
    private State _stateBeforeEntity;
    private int _entityStart;
    private string _elementName = "";
    private string _attributeName = "";
    private XMLElement? _current;

    private enum State
    {
        Outside,
        Declaration,
        Comment,
        StartTag,
        EndTag,
        AttributeName,
        AttributeAssignment,
        AttributeValue,
        Text,
        Entity,
    }

    /// <summary>The text that <see cref="Parse()"/> reads.</summary>
    public string XMLString { get; set; } = text;

    /// <summary>The first element of the text that was read last, or null if there is none.</summary>
    public XMLElement? XMLRootElement { get; private set; }

    /// <summary>The character for the name of an entity, such as "amp"; '\0' for all but the five that every XML file knows.</summary>
    public static char ParseEntityReference(string name) => Array.Find(Entities, entity => entity.Name == name).Character;

    /// <summary>The character as it must be written in XML, such as "&amp;amp;".</summary>
    public static string GetEntityReference(char character) =>
        Array.Find(Entities, entity => entity.Character == character).Name is { } name ? $"&{name};" : $"{character}";

    /// <returns><see cref="XMLRootElement"/>.</returns>
    public XMLElement? Parse(string text)
    {
        XMLString = text;
        return Parse();
    }

    /// <returns><see cref="XMLRootElement"/>.</returns>
    public XMLElement? Parse()
    {
        _token.Clear();
        _attributes.Clear();
        _state = State.Outside;
        XMLRootElement = null;
        _current = null;
        for (var index = 0; index < XMLString.Length; index++)
        {
            switch (XMLString[index], _state)
            {
                case ('<', _) when index == XMLString.Length - 1:
                    throw new FormatException("The text ends inside a tag");
                case ('<', _):
                    index += OpenTag(XMLString[index + 1]);
                    break;
                case ('>', _):
                    CloseTag(isEmptyElement: index > 0 && XMLString[index - 1] == '/');
                    break;
                case ('&', _):
                    _stateBeforeEntity = _state;
                    _state = State.Entity;
                    _entityStart = _token.Length;
                    break;
                case (';', State.Entity):
                    EndEntity();
                    break;
                case ('"', State.AttributeAssignment):
                    _state = State.AttributeValue;
                    break;
                case ('"', State.AttributeValue):
                    AttributeHandler(_attributeName, TakeToken());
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
        return XMLRootElement;
    }

    protected virtual void DeclarationHandler(string text)
    {
    }

    /// <param name="text">A comment, anything else that begins with an exclamation mark, or the name of an entity that a tag interrupts.</param>
    protected virtual void EntityHandler(string text)
    {
    }

    protected virtual void StartElementHandler(string name)
    {
        var element = new XMLElement(name.Trim(), _current);
        element.Attributes.AddRange(_attributes);
        _attributes.Clear();
        XMLRootElement ??= element;
        _current = element;
    }

    protected virtual void EndElementHandler(string name) => _current = _current?.Parent ?? XMLRootElement;

    protected virtual void AttributeHandler(string name, string value) => _attributes.Add(new XMLAttribute(name, value));

    protected virtual void TextHandler(string text)
    {
        if (_current == null || string.IsNullOrWhiteSpace(text))
            return;
        if (_current.Children.LastOrDefault() is XMLText last)
            last.Value += text;
        else
            _ = new XMLText(text, _current);
    }

    // Returns how many characters to skip after the opening bracket.
    private int OpenTag(char next)
    {
        if (_state == State.Text)
            TextHandler(_token.ToString());
        else if (_state == State.Entity)
            EntityHandler(TakeEntity());
        _token.Clear();
        _state = next switch
        {
            '!' => State.Comment,
            '?' => State.Declaration,
            '/' => State.EndTag,
            _ => _state is State.Declaration or State.Comment ? _state : State.StartTag,
        };
        return next is '!' or '?' or '/' ? 1 : 0;
    }

    private void CloseTag(bool isEmptyElement)
    {
        var token = TakeToken();
        switch (_state)
        {
            case State.Declaration:
                DeclarationHandler(token);
                break;
            case State.Comment:
                EntityHandler(token);
                break;
            case State.EndTag:
                EndElementHandler(token);
                break;
            case State.StartTag or State.AttributeName or State.AttributeAssignment or State.AttributeValue:
                var name = _state != State.StartTag ? _elementName : isEmptyElement ? token[..^1] : token;
                StartElementHandler(name);
                if (isEmptyElement)
                    EndElementHandler(name);
                break;
        }
        _state = State.Text;
    }

    private void EndEntity()
    {
        var name = TakeEntity();
        _token.Append(ParseEntityReference(name));
        _state = _stateBeforeEntity;
    }

    private string TakeEntity()
    {
        var name = _token.ToString(_entityStart, _token.Length - _entityStart);
        _token.Length = _entityStart;
        return name;
    }

    private string TakeToken()
    {
        var token = _token.ToString();
        _token.Clear();
        return token;
    }
}
