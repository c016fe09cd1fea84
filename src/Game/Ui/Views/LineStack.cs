namespace Verdanova.Game;

/// <summary>
/// Returns the frames of lines below each other, such as a title and a subtitle. All lines have the same left edge and width.
/// </summary>
/// <param name="top">The top of the first line.</param>
sealed class LineStack(float left, float top, float width)
{
    float nextTop = top;

    /// <summary>Adds a line to the lower end of the stack, and returns its frame.</summary>
    /// <param name="gap">The distance to the line above.</param>
    public Rect AddLine(float height, float gap = 0)
    {
        var frame = new Rect(left, nextTop + gap, width, height);
        nextTop = frame.Y + height;
        return frame;
    }
}
