namespace Verdanova.Engine.Tests;

public sealed class RandomNumberTests
{
    /// <summary>
    /// Random worlds are generated from these numbers. If the numbers changed, so would every player's planets.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 87, 60, 66, 76 })]
    [InlineData(1201719, new[] { 89, 39, 70, 2 })]
    [InlineData(-1, new[] { 7, 53, 63, 40 })]
    public void A_seed_always_gives_the_same_numbers(int seed, int[] expected)
    {
        var random = new SeededRandom(seed);
        Assert.Equal(expected, expected.Select(_ => random.Integer(0, 100)));
        random.Seed(seed);
        Assert.Equal(expected[0], random.Integer(0, 100));
    }

    [Fact]
    public void The_sequence_matches_published_values()
    {
        var random = new SeededRandom(0) { State = (1, 2, 3, 4) };
        uint[] published = [11520, 0, 5927040, 70819200, 2031721883, 1637235492, 1287239034, 3734860849];
        Assert.Equal(published.Select(n => (int)(n + int.MinValue)),
            published.Select(_ => random.Integer(int.MinValue, int.MaxValue)).ToArray(),
            (a, b) => Math.Abs(a - b) <= 1);
    }

    [Fact]
    public void Numbers_stay_in_their_range_and_advance_the_state_by_one_step()
    {
        var random = new SeededRandom(7);
        var reference = new SeededRandom(7);
        foreach (var (from, below) in new[] { (-2, 3), (5, 5), (5, 2), (int.MinValue, int.MaxValue) })
        {
            for (var i = 0; i < 100; i++)
            {
                Assert.InRange(random.Integer(from, below), from, Math.Max(from, below - 1));
                reference.Unit();
            }
        }
        for (var i = 0; i < 100; i++)
        {
            Assert.InRange(random.Float(7, 10), 7, 10);
            reference.Unit();
        }
        Assert.Equal(reference.State, random.State);
    }

    [Fact]
    public void Float_can_return_both_ends_of_its_range()
    {
        // After this state, the next number is 0. After the states below, it is the largest possible number.
        var random = new SeededRandom(0) { State = (1, 0, 0, 0) };
        Assert.Equal(-3, random.Float(-3, 0.1f));

        var largest = Inverse(uint.MaxValue);
        random.State = (0, largest, 0, 0);
        Assert.Equal(0.1f, random.Float(-3, 0.1f));

        random.State = (0, largest, 0, 0);
        Assert.Equal(1, random.Unit());

        // Inverts the generator's output function, rotl(s * 5, 7) * 9.
        static uint Inverse(uint output) => System.Numerics.BitOperations.RotateRight(output * 954437177, 7) * 3435973837;
    }

    [Fact]
    public void Integers_are_evenly_distributed()
    {
        var random = new SeededRandom(3);
        var counts = new int[7];
        for (var i = 0; i < 70_000; i++)
            counts[random.Integer(0, 7)]++;
        Assert.All(counts, count => Assert.InRange(count, 9_600, 10_400));
    }

    [Fact]
    public void Identifiers_dont_depend_on_the_seed()
    {
        SeededRandom.Shared.Seed(5);
        var first = Ids.New();
        SeededRandom.Shared.Seed(5);
        Assert.NotEqual(first, Ids.New());
        Assert.Matches("^[a-zA-Z0-9]{32}$", first);
    }
}
