namespace Verdanova.World;

/// <summary>How a climate value will harm people or places.</summary>
public enum Harm
{
    None,

    /// <summary>The value will be too low for people.</summary>
    TooLow,

    /// <summary>The sea will flood a mine, but no city.</summary>
    FloodsMine,

    /// <summary>The value will be too high for people, or the sea will flood a city.</summary>
    TooHigh,
}

/// <summary>The forecast of a climate value for the next day.</summary>
/// <param name="Line">The text for the player. It is amber if the value will be harmful.</param>
public readonly record struct ZoneForecast(string Line, Harm Harm)
{
    /// <summary>1 if the value will be too high, -1 if it will be too low, and 0 if it is harmless.</summary>
    public int Direction => Harm switch
    {
        Harm.None => 0,
        Harm.TooLow => -1,
        _ => 1,
    };
}
