namespace Verdanova.Engine;

/// <summary>The sizes that a view asks for along one axis. For their meaning, see <see cref="IMeasurable"/>.</summary>
readonly record struct SizeRequest(float Min, float Preferred, float Flexible)
{
    /// <summary>Whether the view has a preferred size. If not, <see cref="Preferred"/> is negative.</summary>
    public bool HasPreference => Preferred >= 0;

    /// <summary>Returns a request for a fixed size.</summary>
    public static SizeRequest Fixed(float size) => new(Min: size, Preferred: size, Flexible: 0);

    /// <summary>
    /// Returns the sizes that a view asks for along an axis. Each size is the largest one that any component of the view asks
    /// for, unless a <see cref="LayoutOverride"/> overrides it.
    /// </summary>
    public static SizeRequest FromComponentsOf(Node view, Axis axis)
    {
        const float NoPreference = -1;
        var request = new SizeRequest(Min: 0, Preferred: NoPreference, Flexible: 0);
        LayoutOverride? overrides = null;
        foreach (var component in view.ComponentList)
        {
            if (!component.IsActive) continue;

            if (component is IMeasurable content)
                request = Max(request, GetRequest(content, axis));
            else if (component is LayoutOverride layoutOverride)
                overrides = layoutOverride;
        }

        if (overrides != null)
            request = request.OverrideWith(GetOverrides(overrides, axis));

        // The preferred size is never smaller than the minimum size.
        if (request.Min > 0)
            request = request with { Preferred = Math.Max(request.Min, request.Preferred) };
        return request;
    }

    /// <summary>Combines two requests by taking the larger value for each size.</summary>
    public static SizeRequest Max(SizeRequest a, SizeRequest b) =>
        new(Math.Max(a.Min, b.Min), Math.Max(a.Preferred, b.Preferred), Math.Max(a.Flexible, b.Flexible));

    public static SizeRequest operator +(SizeRequest a, SizeRequest b) =>
        new(a.Min + b.Min, a.Preferred + b.Preferred, a.Flexible + b.Flexible);

    static SizeRequest GetRequest(IMeasurable content, Axis axis) => axis == Axis.Horizontal
        ? new SizeRequest(content.MinWidth, content.PreferredWidth, content.FlexibleWidth)
        : new SizeRequest(content.MinHeight, content.PreferredHeight, content.FlexibleHeight);

    static SizeRequest GetOverrides(LayoutOverride overrides, Axis axis) => axis == Axis.Horizontal
        ? new SizeRequest(overrides.MinWidth, overrides.PreferredWidth, overrides.FlexibleWidth)
        : new SizeRequest(overrides.MinHeight, overrides.PreferredHeight, overrides.FlexibleHeight);

    /// <summary>Returns a copy of the request in which all overrides that aren't negative replace the original sizes.</summary>
    SizeRequest OverrideWith(SizeRequest overrides) => new(
        overrides.Min < 0 ? Min : overrides.Min,
        overrides.Preferred < 0 ? Preferred : overrides.Preferred,
        overrides.Flexible < 0 ? Flexible : overrides.Flexible);
}
