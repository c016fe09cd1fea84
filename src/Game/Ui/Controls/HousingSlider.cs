namespace Verdanova.Game;

/// <summary>Connects sliders to settings that can cost people their homes or worsen the forecast.</summary>
static class HousingSlider
{
    /// <summary>
    /// Applies the slider's value while it is dragged, as long as nobody would lose their home. When the player lets go, they
    /// have to confirm a value that would cost people their homes or worsen the forecast.
    /// </summary>
    /// <param name="room">Returns the factor by which a value would multiply the current number of homes.</param>
    /// <param name="change">
    /// Returns the offer that describes a value to the player. The previous value applies again when this is called, so that the
    /// two can be compared.
    /// </param>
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
            slider.Value = kept; // until the player confirms the new value
            QVGame.Current.OfferHousingChange(room(value), (change?.Invoke(value) ?? new()) with
            {
                IsForPaused = true,
                Deliver = () => set(value),
                Then = () => slider.Value = kept = value,
            });
        };
    }
}
