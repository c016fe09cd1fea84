namespace Verdanova.Game;

/// <summary>A table row that shows values of a species. Every update reads the values again.</summary>
sealed class StatsRow(Node view, HXIndexPath path)
{
    const float CaptionTop = 5, CaptionHeight = 14, ValueTop = CaptionTop + CaptionHeight, ValueHeight = 22, ValueSize = 17;

    /// <summary>
    /// A view that can't update itself, so that it has to be replaced whenever the value that it shows has changed.
    /// </summary>
    sealed class ReplaceableView<T>(Func<T> getValue, Func<T, Node> createView) where T : struct, IEquatable<T>
    {
        Node? shownView;
        T shownValue;

        public void Update()
        {
            var value = getValue();
            if (shownView != null && value.Equals(shownValue)) return;

            shownView?.DestroyNow();
            shownView = createView(value);
            shownValue = value;
        }
    }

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
        var frame = GetColumnFrame(column, columns, top + CaptionHeight, ValueHeight);
        AddText(frame, ValueSize, FormatHealth, Alignment.MiddleCenter, Color.White);

        string FormatHealth() => health() is { } percent ? Health.Colored(Health.Format(percent), percent) : "–";
    }

    /// <summary>Adds the amounts of the three kinds of support below a common name.</summary>
    public void AddSupport(int column, int columns, string name, Func<Support, double> getAmount, float top = CaptionTop)
    {
        const float MaxBadgeSize = 20, TotalGap = 10;
        AddCaption(column, columns, top, () => name);
        var frame = GetColumnFrame(column, columns, top + CaptionHeight + 1, MaxBadgeSize);
        var badgeSize = MathF.Min(MaxBadgeSize, (frame.Width - TotalGap) / 3); // three badges have to fit side by side

        AddReplaceableView(GetAmounts, amounts => QVBiosphere.addSupportTrio(
            frame.X, frame.Y, frame.Width, badgeSize, amounts.Micro, amounts.Plant, amounts.Animal, view));

        (double Micro, double Plant, double Animal) GetAmounts() =>
            (getAmount(Support.Micro), getAmount(Support.Plant), getAmount(Support.Animal));
    }

    /// <summary>Adds a view that can't update itself. Updates replace the view if its value has changed.</summary>
    /// <param name="createView">Creates the view for a value, inside this row.</param>
    public void AddReplaceableView<T>(Func<T> getValue, Func<T, Node> createView) where T : struct, IEquatable<T> =>
        OnUpdate(new ReplaceableView<T>(getValue, createView).Update);

    /// <summary>Adds an operator, such as "×", between a column and the one before it.</summary>
    public void AddOperator(int column, int columns, Func<string> getOperator)
    {
        const float OperatorWidth = 20;
        var boundary = Width * column / columns;
        var frame = new Rect(boundary - OperatorWidth / 2, ValueTop, OperatorWidth, ValueHeight);
        AddText(frame, 15, getOperator, Alignment.MiddleCenter, UIKit.SecondaryTextColor);
    }

    void AddCaption(int column, int columns, float top, Func<string> name)
    {
        var frame = GetColumnFrame(column, columns, top, height: 13);
        var label = AddText(frame, 10, () => QVLocalization.stringForKey(name()), Alignment.MiddleCenter);
        label.LetterSpacing = 5;
        label.Wraps = false;
    }

    Rect GetColumnFrame(int column, int columns, float top, float height)
    {
        const float ColumnMargin = 4;
        return new(Width * column / columns + ColumnMargin, top, Width / columns - 2 * ColumnMargin, height);
    }
}
