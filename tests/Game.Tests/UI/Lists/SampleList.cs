using System.Globalization;
using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Tests.UI;

/// <summary>A list of cities that is built like every long list, with an element, a view and its template.</summary>
internal sealed class SampleList : RecyclerScrollRect<SampleList.Row, SampleList.City>
{
    public static SampleList Create() =>
        Build.Scrolled(new SampleList { Template = Row.Template, Layout = new RecyclerLayout { Spacing = new(8), ForceExpand = true } });

    public static City[] Cities(int count) => [.. Enumerable.Range(1, count).Select(rank => new City(rank))];

    /// <summary>The ranks of the visible rows, including those in the margin, in their drawing order.</summary>
    public IEnumerable<int> Shown => Content.Object.GetInChildren<Row>().Where(row => row.Object.IsActive).Select(row => row.Rank);

    protected override void InitializeElementView(Row view, City element) =>
        (view.Rank, view.Name.Text) = (element.Rank, $"{element.Rank.ToString(CultureInfo.InvariantCulture)}. Rainbow Bay");

    protected override void DeinitializeElementView(Row view) => view.Rank = 0;

    internal readonly record struct City(int Rank) : IRecyclerElement
    {
        public Vector2 Size => new(900, 92);
    }

    internal sealed class Row : Component
    {
        public static readonly Template<Row> Template = new(() =>
        {
            var name = Strong();
            return Line(Icon("people", 54), name, Icon("experience", 48)).Object.Add(new Row { Name = name });
        });

        public required Label Name { get; init; }

        public int Rank { get; set; }
    }
}
