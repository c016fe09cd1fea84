namespace Verdanova.Engine;

/// <summary>
/// A component that tells layouts how much space its view needs. A <see cref="LayoutOverride"/> on the same view can override
/// these sizes.
/// </summary>
public interface IMeasurable
{
    /// <summary>The width at which nothing has to be wrapped or cut off. Negative if the component has no preference.</summary>
    float PreferredWidth { get; }

    /// <summary>The preferred height at the current width of the view. Negative if the component has no preference.</summary>
    float PreferredHeight { get; }

    /// <summary>The minimum size of the view, which it gets even if there isn't enough space.</summary>
    float MinWidth => 0;
    float MinHeight => 0;

    /// <summary>
    /// The view's share of any leftover space, relative to the shares of its siblings. 0 if the view doesn't take any.
    /// </summary>
    float FlexibleWidth => 0;
    float FlexibleHeight => 0;
}
