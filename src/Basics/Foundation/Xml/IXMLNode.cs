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

public sealed class XMLText : IXMLNode
{
    /// <summary>Creates a text at the end of an element.</summary>
    public XMLText(string value, XMLElement? parent)
    {
        (Value, Parent) = (value, parent);
        parent?.Children.Add(this);
    }

    public string Value { get; set; }

    public XMLNodeType Type => XMLNodeType.Text;

    public XMLElement? Parent { get; }

    List<IXMLNode> IXMLNode.Children => [];

    List<XMLAttribute> IXMLNode.Attributes => [];

    public override string ToString() => Value;
}

public sealed class XMLElement : IXMLNode
{
    /// <summary>Creates an element at the end of another one. The root of a document has no parent.</summary>
    public XMLElement(string name, XMLElement? parent)
    {
        (Value, Parent) = (name, parent);
        parent?.Children.Add(this);
    }

    public string Value { get; set; }

    public XMLNodeType Type => XMLNodeType.Element;

    public XMLElement? Parent { get; }

    public List<IXMLNode> Children { get; } = [];

    public List<XMLAttribute> Attributes { get; } = [];
}

public readonly record struct XMLAttribute(string Name, string Value = "")
{
    public override string ToString() => Value;
}
