namespace Harborside.Game.Foundation;

/// <summary>An element with its name or a text with its content, as <see cref="XMLParser"/> finds them.</summary>
public interface IXMLNode
{
    string Value { get; }
}

public sealed class XMLText(string value) : IXMLNode
{
    public string Value { get; internal set; } = value;
}

public sealed class XMLElement(string name, XMLElement? parent) : IXMLNode
{
    public string Value => name;

    public XMLElement? Parent => parent;

    /// <summary>Elements and texts, in the order of the document.</summary>
    public List<IXMLNode> Children { get; } = [];

    public List<XMLAttribute> Attributes { get; } = [];
}

public readonly record struct XMLAttribute(string Name, string Value);
