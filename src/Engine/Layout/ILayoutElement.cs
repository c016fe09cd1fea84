namespace Verdanova.Engine;

/// <summary>What a view asks of the layout that arranges it.</summary>
public interface ILayoutElement
{
    /// <summary>The width at which nothing has to be broken or cut; negative when there is no wish.</summary>
    float PreferredWidth { get; }

    /// <summary>The height at the width that the view has now; negative when there is no wish.</summary>
    float PreferredHeight { get; }
}
