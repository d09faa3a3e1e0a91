using Bench;
using DuridaRuvir;

namespace Tests;

public class AllocationTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_frame_allocates_nothing(bool moving) => Fresh.Run(() =>
    {
        FrameBench.Build(moving);
        Fresh.Steps(300);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Fresh.Steps(3000);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    });
}
