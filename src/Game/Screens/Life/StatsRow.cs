namespace Verdanova.Game;

/// <summary>A table row that shows values of a species. Every update reads the values again.</summary>
sealed class StatsRow(Node view, HXIndexPath path)
{
    const float CaptionTop = 5, CaptionHeight = 14, ValueTop = CaptionTop + CaptionHeight, ValueHeight = 22, ValueSize = 17;

    Action? updates;

    public Node View => view;
    public HXIndexPath Path => path;
    public float Width => view.width();
    public float Height => view.height();

    public void Update() => updates?.Invoke();

    /// <summary>Adds an action that runs on every update.</summary>
    public void OnUpdate(Action update) => updates += update;

    public Label AddText(Rect frame, float size, Func<string> text, Alignment alignment = Alignment.MiddleLeft,
        Color? color = null)
    {
        var label = UIKit.AddText(view, frame, "", size, color: color);
        label.Alignment = alignment;
        label.IsHitTestVisible = false;
        OnUpdate(() => label.Text = text());
        return label;
    }

    public Image AddIcon(Rect frame, Func<Sprite?> sprite)
    {
        var image = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, view);
        image.Color = QVConstants.QVColorBlueGlow;
        image.IsHitTestVisible = false;
        OnUpdate(() => image.Sprite = sprite());
        return image;
    }

    /// <summary>Adds a value below its name, in one of several columns of equal width.</summary>
    /// <param name="name">The localization key of the name.</param>
    public void AddStat(int column, int columns, string name, Func<string> value) =>
        AddStat(column, columns, () => name, value);

    /// <inheritdoc cref="AddStat(int, int, string, Func{string})"/>
    public void AddStat(int column, int columns, Func<string> name, Func<string> value)
    {
        AddCaption(column, columns, CaptionTop, name);
        AddText(GetColumnFrame(column, columns, ValueTop, ValueHeight), ValueSize, value, Alignment.MiddleCenter, Color.White);
    }

    /// <summary>Adds a health value below its name. The color of the value shows how healthy the species is.</summary>
    /// <param name="health">Returns the health in percent, or null if it isn't known yet.</param>
    public void AddHealth(int column, int columns, string name, Func<double?> health, float top = CaptionTop)
    {
        AddCaption(column, columns, top, () => name);
        AddText(GetColumnFrame(column, columns, top + CaptionHeight, ValueHeight), ValueSize,
            () => health() is { } percent ? Health.Colored(Health.Format(percent), percent) : "–", Alignment.MiddleCenter,
            Color.White);
    }

    /// <summary>Adds the amounts of the three kinds of support below a common name.</summary>
    public void AddSupport(int column, int columns, string name, Func<Support, double> amount, float top = CaptionTop)
    {
        AddCaption(column, columns, top, () => name);
        var frame = GetColumnFrame(column, columns, top + CaptionHeight + 1, 20);
        frame = frame with { Height = MathF.Min(frame.Height, (frame.Width - 10) / 3) };
        Node? trio = null;
        (double Micro, double Plant, double Animal) shown = default;
        OnUpdate(() =>
        {
            var current = (Micro: amount(Support.Micro), Plant: amount(Support.Plant), Animal: amount(Support.Animal));
            if (trio != null && current == shown) return;

            trio?.DestroyNow();
            trio = QVBiosphere.addSupportTrio(
                frame.X, frame.Y, frame.Width, frame.Height, current.Micro, current.Plant, current.Animal, view);
            shown = current;
        });
    }

    /// <summary>Adds an operator, such as "×", between a column and the one before it.</summary>
    public void AddOperator(int column, int columns, Func<string> getOperator) =>
        AddText(new(Width * column / columns - 10, ValueTop, 20, ValueHeight), 15, getOperator, Alignment.MiddleCenter,
            UIKit.SecondaryTextColor);

    void AddCaption(int column, int columns, float top, Func<string> name)
    {
        var label = AddText(GetColumnFrame(column, columns, top, 13), 10, () => QVLocalization.stringForKey(name()),
            Alignment.MiddleCenter);
        label.LetterSpacing = 5;
        label.Wraps = false;
    }

    Rect GetColumnFrame(int column, int columns, float top, float height) =>
        new(Width * column / columns + 4, top, Width / columns - 8, height);
}
