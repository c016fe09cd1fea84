namespace Verdanova.Game;

/// <summary>For sliders that can take homes away, or spoil the next day.</summary>
static class HousingSlider
{
    /// <summary>What it says counts at once. Where people would lose their homes by it, or something would go wrong, the player is asked when he lets go.</summary>
    /// <param name="room">What a value would make of the homes that there are.</param>
    /// <param name="change">What else is said of it, compared with the value until now.</param>
    public static void Bind(Slider slider, Func<float, HousingFactor> room, Action<float> set, Func<float, Offer>? change = null)
    {
        var kept = slider.Value;
        slider.Changed += value =>
        {
            if (!QVGame.Current.TakesHomes(room(value))) set(value);
        };
        slider.Committed += value =>
        {
            if (value == kept) return;
            slider.Value = kept; // unless the answer is yes
            QVGame.Current.OfferHousingChange(room(value), (change?.Invoke(value) ?? new()) with
            {
                IsForPaused = true,
                Deliver = () => set(value),
                Then = () => slider.Value = kept = value,
            });
        };
    }
}
