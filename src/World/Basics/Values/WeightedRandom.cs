namespace Verdanova.World;

/// <summary>Chooses one of several options at random. The probability of an option is proportional to its weight.</summary>
public sealed class WeightedRandom<T>
{
    readonly List<T> keys = [];
    readonly List<float> values = [];
    float total;

    public int optionCount => keys.Count;

    /// <summary>Adds an option. An option with a weight of 0 or less is ignored.</summary>
    public void Add(T key, float weight)
    {
        if (weight <= 0) return;
        keys.Add(key);
        values.Add(weight);
        if (float.IsFinite(weight)) total += weight;
    }

    /// <summary>Returns a random option. There must be at least one.</summary>
    public T Result()
    {
        var (drawn, sum) = (SeededRandom.Shared.Unit(), 0f);
        for (var i = 0; i < keys.Count; i++)
            if (!float.IsNaN(values[i]) && drawn <= (sum += values[i] / total)) return keys[i];
        Log.Error("WeightedRandom Result Error"); // rounding can make the sum of all probabilities less than 1
        return keys[0];
    }
}
