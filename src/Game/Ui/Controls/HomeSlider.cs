namespace Verdanova.Game;

/// <summary>For sliders that can take homes away.</summary>
static class HomeSlider
{
    /// <summary>What it says counts at once. Where people would lose their homes by it, the player is asked when he lets go.</summary>
    /// <param name="room">What a value would make of the homes that there are.</param>
    public static void Follow(Slider slider, Func<float, Room> room, Action<float> set)
    {
        var kept = slider.Value;
        slider.Changed += value =>
        {
            if (!QVGame.Current.TakesHomes(room(value))) set(value);
        };
        slider.Chosen += value =>
        {
            if (!QVGame.Current.TakesHomes(room(value)))
            {
                kept = value;
                return;
            }
            slider.Value = kept; // unless the answer is yes
            QVGame.Current.Rehouse(room(value), new()
            {
                IsForPaused = true,
                Deliver = () => set(value),
                Then = () => slider.Value = kept = value,
            });
        };
    }
}
