namespace Verdanova.Engine;

/// <summary>A button that can be turned on and off by tapping it.</summary>
public class Toggle : Button
{
    Graphic? markGraphic;

    public event Action<bool>? Changed;

    public bool IsOn
    {
        get;
        set
        {
            if (field == value) return;

            field = value;
            markGraphic?.FadeTo(value ? 1 : 0, Tints.FadeTime);
            Raise(Changed, value);
        }
    }

    /// <summary>The graphic that is only visible while the toggle is on, such as a check mark.</summary>
    public Graphic? Mark
    {
        get => markGraphic;
        set
        {
            markGraphic = value;
            if (markGraphic != null)
                markGraphic.Alpha = IsOn ? 1 : 0;
        }
    }

    internal override bool HasAction => true;

    protected override void OnTap()
    {
        IsOn = !IsOn;
        base.OnTap();
    }
}
