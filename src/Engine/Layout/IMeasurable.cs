namespace Verdanova.Engine;

/// <summary>
/// A component that tells the layout how much space its view needs. A <see cref="LayoutElement"/> on the same view can override
/// that.
/// </summary>
public interface IMeasurable
{
    /// <summary>The width at which nothing has to be wrapped or cut off. Negative if the component has no preference.</summary>
    float PreferredWidth { get; }

    /// <summary>The preferred height at the current width of the view. Negative if the component has no preference.</summary>
    float PreferredHeight { get; }

    /// <summary>The size that the view must have, even if there is not enough space.</summary>
    float MinWidth => 0;
    float MinHeight => 0;

    /// <summary>The view's share of the space that is left over, relative to the shares of the other views.</summary>
    float FlexibleWidth => 0;
    float FlexibleHeight => 0;
}
