namespace Verdanova.Game;

/// <summary>Connects a slider to a setting that can cost people their homes or worsen the forecast.</summary>
sealed class HousingSlider
{
    readonly Slider slider;
    readonly Func<float, HousingFactor> getHousingFactor;
    readonly Action<float> apply;
    readonly Func<float, Offer> describe;

    /// <summary>The last value that the player has confirmed.</summary>
    float confirmedValue;

    HousingSlider(Slider slider, Func<float, HousingFactor> getHousingFactor, Action<float> apply, Func<float, Offer> describe)
    {
        this.slider = slider;
        this.getHousingFactor = getHousingFactor;
        this.apply = apply;
        this.describe = describe;
        confirmedValue = slider.Value;
    }

    /// <summary>
    /// Applies the slider's value while it is dragged, as long as nobody would lose their home. When the player lets go, they
    /// have to confirm a value that would cost people their homes or worsen the forecast.
    /// </summary>
    /// <param name="getHousingFactor">Returns the factor by which a value would multiply the current number of homes.</param>
    /// <param name="describe">
    /// Returns the offer that describes a value to the player. The previous value applies again when this is called, so that the
    /// two can be compared.
    /// </param>
    public static void Bind(
        Slider slider, Func<float, HousingFactor> getHousingFactor, Action<float> apply, Func<float, Offer>? describe = null)
    {
        var binding = new HousingSlider(slider, getHousingFactor, apply, describe ?? (static _ => new()));
        slider.Changed += binding.ApplyIfHarmless;
        slider.Committed += binding.OfferChange;
    }

    void ApplyIfHarmless(float value)
    {
        if (!QVGame.Current.WouldKillHomeless(getHousingFactor(value)))
            apply(value);
    }

    void OfferChange(float value)
    {
        if (value == confirmedValue) return;

        slider.Value = confirmedValue; // until the player confirms the new value

        var housingFactor = getHousingFactor(value);
        var offer = describe(value) with
        {
            WorksWhilePaused = true,
            Deliver = () => apply(value),
            OnDelivered = () =>
            {
                confirmedValue = value;
                slider.Value = value;
            },
        };
        QVGame.Current.OfferHousingChange(housingFactor, offer);
    }
}
