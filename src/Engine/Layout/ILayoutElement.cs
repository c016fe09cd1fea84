namespace Verdanova.Engine;

/// <summary>What a view asks of the layout that arranges it.</summary>
public interface ILayoutElement
{
    /// <summary>The width at which nothing has to be broken or cut; negative when there is no wish.</summary>
    float PreferredWidth { get; }

    /// <summary>The height at the width that the view has now; negative when there is no wish.</summary>
    float PreferredHeight { get; }

    /// <summary>What it must have even where room is short.</summary>
    float MinWidth => 0;
    float MinHeight => 0;

    /// <summary>Its share of the room that is left over, relative to the shares of the others.</summary>
    float FlexibleWidth => 0;
    float FlexibleHeight => 0;
}
