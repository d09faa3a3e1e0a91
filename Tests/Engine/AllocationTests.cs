/*
 * Runs 300 frames to let buffers fill and code compile, then demands that 1000 more allocate
 * nothing.
 */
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
        Assert.Equal(0, Fresh.Allocated(static () => Fresh.Steps(1000)));
    });
}
