namespace Verdanova.Engine;

/// <summary>Tells layouts what size a view is to get, whatever its contents wish. Negative numbers leave it to the contents.</summary>
public sealed class LayoutElement : LayoutPart
{
    public float MinWidth { get; set => Set(ref field, value); } = -1;
    public float MinHeight { get; set => Set(ref field, value); } = -1;
    public float PreferredWidth { get; set => Set(ref field, value); } = -1;
    public float PreferredHeight { get; set => Set(ref field, value); } = -1;
    public float FlexibleWidth { get; set => Set(ref field, value); } = -1;
    public float FlexibleHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>Layouts pass the view over; it stays where it is put.</summary>
    public bool Ignored { get; set => Set(ref field, value); }
}

/// <summary>The sizes that a view asks for along one axis.</summary>
readonly record struct Wish(float Min, float Preferred, float Flexible)
{
    /// <summary>Negative preferred sizes mean that nothing on the view has a wish.</summary>
    public static Wish Of(Node view, int axis)
    {
        var wish = new Wish(0, -1, 0);
        LayoutElement? order = null;
        foreach (var component in view.ComponentList)
            if (!component.IsWorking) continue;
            else if (component is ILayoutElement element)
                wish = Largest(wish, axis == 0
                    ? new(element.MinWidth, element.PreferredWidth, element.FlexibleWidth)
                    : new(element.MinHeight, element.PreferredHeight, element.FlexibleHeight));
            else if (component is LayoutElement found) order = found;

        if (order != null)
            wish = axis == 0
                ? wish.But(order.MinWidth, order.PreferredWidth, order.FlexibleWidth)
                : wish.But(order.MinHeight, order.PreferredHeight, order.FlexibleHeight);
        return wish with { Preferred = wish.Min > 0 ? Math.Max(wish.Min, wish.Preferred) : wish.Preferred };
    }

    public static Wish Largest(Wish a, Wish b) =>
        new(Math.Max(a.Min, b.Min), Math.Max(a.Preferred, b.Preferred), Math.Max(a.Flexible, b.Flexible));

    public static Wish operator +(Wish a, Wish b) => new(a.Min + b.Min, a.Preferred + b.Preferred, a.Flexible + b.Flexible);

    Wish But(float min, float preferred, float flexible) =>
        new(min < 0 ? Min : min, preferred < 0 ? Preferred : preferred, flexible < 0 ? Flexible : flexible);
}
