namespace Verdanova.World;

/// <summary>Chooses one of several options at random. The probability of an option is proportional to its weight.</summary>
public sealed class WeightedRandom<T>
{
    /// <summary>All options.</summary>
    readonly List<T> keys = [];

    /// <summary>The weight of each option.</summary>
    readonly List<float> values = [];

    /// <summary>The sum of all weights.</summary>
    float total;

    public int optionCount => keys.Count;

    /// <summary>Adds an option. An option with a weight of 0 or less is ignored.</summary>
    public void Add(T option, float weight)
    {
        if (weight <= 0) return;

        keys.Add(option);
        values.Add(weight);
        if (float.IsFinite(weight))
            total += weight;
    }

    /// <summary>Returns a random option. There must be at least one.</summary>
    public T Result()
    {
        var randomValue = SeededRandom.Shared.Unit();
        var totalProbability = 0f;
        for (var i = 0; i < keys.Count; i++)
        {
            if (float.IsNaN(values[i])) continue;

            totalProbability += values[i] / total;
            if (randomValue <= totalProbability) return keys[i];
        }
        Log.Error("WeightedRandom Result Error"); // rounding can make the sum of all probabilities less than 1
        return keys[0];
    }
}
