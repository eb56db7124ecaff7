namespace Harborside.Game.Foundation;

public enum XMLNodeType
{
    Text = 0,
    Element = 1,
}

/// <summary>A part of a document that <see cref="XMLParser"/> has read: an element, whose value is its name, or a text.</summary>
public interface IXMLNode
{
    string Value { get; set; }

    XMLNodeType Type { get; }

    XMLElement? Parent { get; }

    /// <summary>Elements and texts, in the order of the document. A text has none.</summary>
    List<IXMLNode> Children { get; }

    List<XMLAttribute> Attributes { get; }
}

public sealed class XMLText(string value, XMLElement parent) : IXMLNode
{
    public string Value { get; set; } = value;

    public XMLNodeType Type => XMLNodeType.Text;

    public XMLElement Parent => parent;

    List<IXMLNode> IXMLNode.Children => [];

    List<XMLAttribute> IXMLNode.Attributes => [];

    public override string ToString() => Value;
}

public sealed class XMLElement(string name, XMLElement? parent) : IXMLNode
{
    public string Value { get; set; } = name;

    public XMLNodeType Type => XMLNodeType.Element;

    public XMLElement? Parent => parent;

    public List<IXMLNode> Children { get; } = [];

    public List<XMLAttribute> Attributes { get; } = [];
}

public readonly record struct XMLAttribute(string Name, string Value = "")
{
    public override string ToString() => Value;
}
