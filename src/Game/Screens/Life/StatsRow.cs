namespace Verdanova.Game;

/// <summary>A table row that shows values of a species. Every update reads the values again.</summary>
sealed class StatsRow(Node view, HXIndexPath path)
{
    const float CaptionTop = 5, Step = 14, FigureTop = CaptionTop + Step, FigureHeight = 22, FigureSize = 17;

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
    public void AddStat(int column, int columns, string name, Func<string> figure) =>
        AddStat(column, columns, () => name, figure);

    /// <inheritdoc cref="AddStat(int, int, string, Func{string})"/>
    public void AddStat(int column, int columns, Func<string> name, Func<string> figure)
    {
        AddCaption(column, columns, CaptionTop, name);
        AddText(Column(column, columns, FigureTop, FigureHeight), FigureSize, figure, Alignment.MiddleCenter, Color.White);
    }

    /// <summary>Adds a health value below its name. The color of the value shows how healthy the species is.</summary>
    /// <param name="health">Returns the health in percent, or null if it isn't known yet.</param>
    public void AddHealth(int column, int columns, string name, Func<double?> health, float top = CaptionTop)
    {
        AddCaption(column, columns, top, () => name);
        AddText(Column(column, columns, top + Step, FigureHeight), FigureSize,
            () => health() is { } percent ? Health.Colored(Health.Format(percent), percent) : "–", Alignment.MiddleCenter,
            Color.White);
    }

    /// <summary>Adds the amounts of the three kinds of support below a common name.</summary>
    public void AddSupport(int column, int columns, string name, Func<Support, double> amount, float top = CaptionTop)
    {
        AddCaption(column, columns, top, () => name);
        var frame = Column(column, columns, top + Step + 1, 20);
        frame = frame with { Height = MathF.Min(frame.Height, (frame.Width - 10) / 3) };
        Node? trio = null;
        (double, double, double) shown = default;
        OnUpdate(() =>
        {
            var now = (amount(Support.Micro), amount(Support.Plant), amount(Support.Animal));
            if (trio != null && now == shown) return;
            trio?.DestroyNow();
            trio = QVBiosphere.addSupportTrio(frame.X, frame.Y, frame.Width, frame.Height, now.Item1, now.Item2, now.Item3, view);
            shown = now;
        });
    }

    /// <summary>Adds an operator, such as "×", between a column and the one before it.</summary>
    public void AddOperator(int column, int columns, Func<string> sign) =>
        AddText(new(Width * column / columns - 10, FigureTop, 20, FigureHeight), 15, sign, Alignment.MiddleCenter,
        UIKit.SecondaryTextColor);

    void AddCaption(int column, int columns, float top, Func<string> name)
    {
        var label = AddText(Column(column, columns, top, 13), 10, () => QVLocalization.stringForKey(name()),
            Alignment.MiddleCenter);
        label.LetterSpacing = 5;
        label.Wraps = false;
    }

    Rect Column(int column, int columns, float top, float height) =>
        new(Width * column / columns + 4, top, Width / columns - 8, height);
}
