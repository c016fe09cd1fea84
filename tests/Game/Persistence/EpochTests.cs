namespace Verdanova.Tests;

public sealed class EpochTests : GameTest
{
    [Fact]
    public void Timestamps_use_the_corrected_clock()
    {
        Epoch.offsetFromServerTimestamp = 59;
        try
        {
            var now = Epoch.Timestamp(true, false);
            Assert.Equal(59, now - Epoch.Timestamp(false, true));
            Assert.Equal([1, -1, 0], ((long[])[119, -119, -59]).Select(ahead => Epoch.MinutesElapsed(now + ahead)));
            Assert.Equal((1.5f, -2), (Epoch.HoursElapsed(now + 5400), Epoch.DaysElapsed(now - 172800)));
            Assert.Equal((true, false), (Epoch.IsValid(60), Epoch.IsValid(59)));
            Clock.SetDate(new DateTime(2030, 1, 1, 23, 59, 1, DateTimeKind.Utc));
            Assert.Equal("2030-01-02", Epoch.CurrentDateString());
        }
        finally
        {
            Epoch.offsetFromServerTimestamp = 0;
        }
    }

    [Theory]
    [InlineData("+3600", 200, 3600, "VALIDATED EPOCH: 3600 second difference")]
    [InlineData("+3600", 500, 0, "EPOCH: Could not download")]
    [InlineData("0", 200, 0, "EPOCH: Value Error (0)")]
    [InlineData("", 200, 0, "EPOCH: Value Error (0)")]
    [InlineData("-5", 200, 0, "EPOCH: Value Error (-5)")]
    [InlineData("noon", 200, 0, "EPOCH: Could not download")]
    [InlineData("9000000000000000000", 200, 0, "EPOCH: Could not download")]
    public void The_clock_is_corrected_by_a_server(string answer, int status, long offset, string expectedLine)
    {
        if (answer == "+3600")
            answer = (Epoch.Timestamp(false, false) + 3600).ToString();
        using var server = new TestServer("/AppSupport/timestamp.php", answer, status);
        using var log = new LogRecorder();
        try
        {
            Epoch.Validate();
            Until(() => log.Lines.Exists(line => line.Contains("EPOCH")));
            Assert.EndsWith(expectedLine, log.Lines.FindLast(line => line.Contains("EPOCH")));
            Assert.Equal(offset, Epoch.offsetFromServerTimestamp);
        }
        finally
        {
            Epoch.offsetFromServerTimestamp = 0;
        }
    }
}
