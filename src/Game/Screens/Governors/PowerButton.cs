namespace Verdanova.Game;

/// <summary>A button that activates a governor's power or, if that isn't possible now, says why.</summary>
sealed class PowerButton : Component
{
    QVGovernor governor = null!;
    float size;

    /// <summary>
    /// The localization key of the title on the button, and the end of the countdown in it, or null if there is no countdown.
    /// </summary>
    (string Title, DateTime? End) state;

    public static void Add(Node parent, Rect frame, QVGovernor governor, float size = 14)
    {
        var view = Node.View(nameof(PowerButton), parent);
        UIKit.setToRect(frame, view);
        var button = view.Add<PowerButton>();
        button.governor = governor;
        button.size = size;
        button.Refresh();
        button.Repeat(button.Refresh, 0.5f, 0.5f);
    }

    void Refresh()
    {
        var newState = GetState();
        if (newState == state) return;

        state = newState;
        Node.DestroyAllChildren();
        ShowState();
    }

    (string Title, DateTime? End) GetState()
    {
        if (!governor.HasActivatedPower()) return ("Cannot Boost", null);
        if (governor.IsPowerActive()) return ("Boosting for @time", governor.powerBoostUntil);
        if (governor.IsCoolingDown()) return ("Cooldown for @time", governor.powerCooldownUntil);
        return (governor.HasBeenAssigned() ? "Power Boost" : "Unassigned", null);
    }

    void ShowState()
    {
        var title = QVLocalization.stringForKey(state.Title);
        var frame = new Rect(0, 0, Node.width(), Node.height());
        var button = UIKit.AddTextButton(Node, frame, state.End == null ? title : "", Start, size);
        button.setEnabled(governor.CanActivatePower());
        if (state.End is not { } end) return;

        frame = new(5, 0, frame.Width - 10, frame.Height);
        var time = UIKit.AddCountdown(button.Node, frame, title, end, size, RKDurationStringStyle.Clock);
        time.Color = Color.White;
        time.shouldWorkWhenPaused = true;
        time.IsHitTestVisible = false;
        UIKit.setLabelFont(time, "Montserrat-Regular");
    }

    /// <summary>
    /// Starts the power boost. In an hour, it can change the climate as much as a whole day, so the player has to confirm it if
    /// the forecast shows dangers.
    /// </summary>
    void Start() => QVGame.Current.OfferChange(new("", governor.HeadshotWithHex())
    {
        Forecast = ForecastText.DescribePowerBoosts([governor]),
        IsTinted = false,
        IsStillRelevant = governor.CanActivatePower,
        Deliver = () => governor.ActivatePower(shouldShowPopup: true),
        OnDelivered = () =>
        {
            if (this.Exists())
                Refresh();
        },
    });
}
