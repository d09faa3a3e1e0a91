/*
 * Runs both sweeps in turn, then waits for the next tick, until the host stops and the cancelled
 * wait ends the loop.
 */
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace DuridaRuvir;

/// <summary>At the start and every hour: removes old weeks and uploads.</summary>
internal sealed class Sweeper(ScoreLists lists, Uploads uploads, ILogger<Sweeper> log) : BackgroundService
{
    protected override async Task ExecuteAsync(CancellationToken end)
    {
        using var hours = new PeriodicTimer(TimeSpan.FromHours(1));
        do
        {
            // A failure ends only this round; if the lists fail, the uploads wait for the next one
            // too.
            try
            {
                await lists.Sweep();
                await uploads.Sweep();
            }
            catch (Exception e)
            {
                log.LogError(e, "Old rows stay for another hour");
            }
        }
        while (await hours.WaitForNextTickAsync(end));
    }
}
