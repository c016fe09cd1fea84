namespace Verdanova.Engine;

/// <summary>Arranges what has changed, once a frame before it is drawn.</summary>
public static class Layouts
{
    internal static void Mark(Node node) { }
    internal static void Update() { }
    internal static void Reset() { }
}

public sealed partial class Node
{
    /// <summary>Something that a layout looks at has changed here.</summary>
    public void MarkLayout() => Layouts.Mark(this);
}
