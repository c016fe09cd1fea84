namespace Verdanova.Game;

public static class Extensions_InputField
{
    /// <summary>Sets the alignment of both the text and the placeholder.</summary>
    public static void SetAlignment(this InputField builder, Alignment alignment)
    {
        foreach (var text in builder.Node.GetAllInChildren<Label>())
            text.Alignment = alignment;
    }
}
