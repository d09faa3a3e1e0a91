using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>
/// Asks another thread ten times a second whether it still answers, and tells once when it has not for too long. It waits for nobody and
/// takes no lock: whatever it would wait for may be held by the thread that hangs.
/// </summary>
/// <param name="name">Of its own thread.</param>
/// <param name="ask">Hands the watched thread what it shall run.</param>
/// <param name="isAway">The watched thread need not answer now.</param>
/// <param name="timeOut">Seconds without an answer that are a hang.</param>
/// <param name="hangs">Called on the watchdog's thread.</param>
public sealed class Watchdog(string name, Action<Action> ask, Func<bool> isAway, Func<float> timeOut, Action hangs) : IDisposable
{
    private const int TurnMilliseconds = 100;
    /// <summary>After a longer one the machine slept or the program was halted: the other thread could not answer either.</summary>
    private const double LongestTurn = 1;

    private readonly ManualResetEvent end = new(false);
    private Action? answer;
    /// <summary>1 while an answer is due.</summary>
    private int iClearMe;
    private int turns;
    private bool bANREventSent;

    public void Start() => new Thread(Run) { IsBackground = true, Name = name }.Start();

    /// <summary>Does not wait for its thread, which may be writing a report.</summary>
    public void Dispose() => end.Set();

    private void Run()
    {
        for (long since = Stopwatch.GetTimestamp(); !end.WaitOne(TurnMilliseconds); since = Stopwatch.GetTimestamp())
            try { Turn(Stopwatch.GetElapsedTime(since).TotalSeconds); }
            catch (Exception)
            {
                // Nobody would catch it on this thread, and it would end the game.
            }
    }

    /// <summary>Its clock is the number of its own turns: dates are corrected, and machines sleep.</summary>
    /// <param name="seconds">How long this turn took.</param>
    public void Turn(double seconds)
    {
        if (isAway() || seconds > LongestTurn)
        {
            // An answer to the old question counts for the next one, which is as good.
            Volatile.Write(ref iClearMe, 0);
            return;
        }
        if (Volatile.Read(ref iClearMe) == 0)
        {
            (turns, bANREventSent) = (0, false);
            Volatile.Write(ref iClearMe, 1);
            ask(answer ??= () => Volatile.Write(ref iClearMe, 0));
            return;
        }
        turns++;
        if (bANREventSent || turns * (TurnMilliseconds / 1000f) < timeOut()) return;
        bANREventSent = true;
        hangs();
    }
}
