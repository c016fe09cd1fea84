namespace Verdanova.Engine;

/// <summary>
/// A component that overrides the sizes that the text, image, or layout of its view asks for. Negative values, which are the
/// default, don't override anything.
/// </summary>
public sealed class LayoutOverride : LayoutComponent
{
    public float MinWidth { get; set => Set(ref field, value); } = -1;
    public float MinHeight { get; set => Set(ref field, value); } = -1;
    public float PreferredWidth { get; set => Set(ref field, value); } = -1;
    public float PreferredHeight { get; set => Set(ref field, value); } = -1;
    public float FlexibleWidth { get; set => Set(ref field, value); } = -1;
    public float FlexibleHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>Whether layouts ignore the view, so that it keeps its own position and size.</summary>
    public bool IsIgnored { get; set => Set(ref field, value); }
}
