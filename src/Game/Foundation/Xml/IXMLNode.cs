namespace Harborside.Game.Foundation;

/// <summary>A part of a document that <see cref="XMLParser"/> has read: an element, whose value is its name, or a text.</summary>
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
