namespace Verdanova.Engine;

/// <summary>A button that is on or off and changes with every tap.</summary>
public class Toggle : Button
{
    Graphic? mark;

    public event Action<bool>? Changed;

    public bool IsOn
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            mark?.FadeTo(value ? 1 : 0, Tints.FadeTime);
            Raise(Changed, value);
        }
    }

    /// <summary>What can be seen only while the toggle is on.</summary>
    public Graphic? Mark
    {
        get => mark;
        set
        {
            mark = value;
            if (mark != null) mark.Alpha = IsOn ? 1 : 0;
        }
    }

    internal override bool HasAction => true;

    protected override void OnTap()
    {
        IsOn = !IsOn;
        base.OnTap();
    }
}
