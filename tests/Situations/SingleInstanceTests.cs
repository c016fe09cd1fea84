using Verdanova.Desktop;
using Verdanova.Engine;

namespace Verdanova.Tests;

/// <summary>Tests what happens when the program is started while another copy of it is running.</summary>
public sealed class SingleInstanceTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly CancellationTokenSource end = new();

    public SingleInstanceTests() => Assert.True(SingleInstance.TryAcquire());

    public void Dispose()
    {
        end.Cancel();
        SingleInstance.LockFile!.Dispose();
        host.Dispose();
    }

    [Fact]
    public void Each_new_copy_activates_the_running_one()
    {
        var activations = 0;
        _ = SingleInstance.Listen(() => activations++, end.Token);
        for (var start = 1; start <= 3; start++)
        {
            Assert.False(SingleInstance.TryAcquire());
            Assert.Equal(start, activations);
        }
    }

    /// <summary>Tests that a connection isn't enough, because the system still accepts it while a copy is crashing.</summary>
    [Fact]
    public void A_new_copy_opens_if_the_other_one_crashes_without_responding()
    {
        _ = SingleInstance.Listen(Crash, end.Token);
        Assert.True(SingleInstance.TryAcquire());

        static void Crash()
        {
            SingleInstance.LockFile!.Dispose();
            throw new IOException();
        }
    }
}
