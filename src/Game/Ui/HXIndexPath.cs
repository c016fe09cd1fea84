namespace Verdanova.Game;

/// <summary>A row of a list by its place in a section. In most lists row 0 is the section's header.</summary>
public readonly record struct HXIndexPath(int section, int row);
