/*
 * Checks how services start, find each other and stop. Bank and Thrift observe one another: a
 * payment makes Thrift add it up and tell its own observers, among them Bank and a plain Screen.
 * Broken throws while starting and must leave no trace but a log entry. The last test compares the
 * service types in the assemblies with those that GameServices.Start brings up.
 */
using DuridaRuvir;

namespace Tests;

public class ServiceTests
{
    /// <summary>Everybody hears whom they can hear, whoever started first, and once only.</summary>
    [Fact]
    public void Services_and_screens_hear_whom_they_can() => Fresh.Run(static () =>
    {
        Services.Start();
        // Bank starts before Thrift exists and still has to hear it. Starting Bank again below
        // must not connect it twice, or Thrift would count 60 instead of 30.
        Bank.Initialize();
        Thrift.Initialize();
        Bank.Initialize();
        var screen = new Screen();
        Service.Listen(screen);
        Service.Listen(screen);
        Bank.Get()!.Pay(30);
        Assert.Equal((30, 30, true), (Thrift.Get()!.spent, screen.heard, Bank.Get()!.toldOfThrift));
        Service.Leave(screen);
        // Thrift goes on to 30 + 5 = 35, while the screen that left keeps its 30.
        Bank.Get()!.Pay(5);
        Assert.Equal((35, 30), (Thrift.Get()!.spent, screen.heard));

        Thrift.Get()!.Node.DestroyNow();
        Assert.Null(Thrift.Get());
        Assert.False(Thrift.IsInitialized());
        // Paid while no Thrift exists: it must not fail, and the new Thrift starts at 0, with
        // neither these 5 nor the earlier 35.
        Bank.Get()!.Pay(5);
        Thrift.Initialize();
        Assert.Equal(0, Thrift.Get()!.spent);
    });

    [Fact]
    public void A_service_that_fails_is_not_there_and_the_log_names_it() => Fresh.Run(static () =>
    {
        Services.Start();
        Bank.Initialize();
        // The exception stays inside Initialize and ends up in the log, so the caller goes on.
        Broken.Initialize();
        Assert.Null(Broken.Get());
        Assert.False(Broken.IsInitialized());
        Assert.Contains(Fresh.TakeErrors(), static e => e.Contains("Broken could not start"));
        Bank.Get()!.Pay(1);
        Assert.False(Broken.heard);
    });

    [Fact]
    public void Every_service_has_a_row_that_starts_it() => Fresh.Run(static () =>
    {
        GameServices.Start();
        var running = Scenes.Persistent.Roots.SelectMany(static r => r.Components).ToList();
        // Looks only into the assemblies of Service and GameServices, so the services declared in
        // this class are left out. Abstract types cannot run and are skipped.
        var idle = new[] { typeof(Service), typeof(GameServices) }.SelectMany(static t => t.Assembly.GetTypes())
            .Where(t => t.IsSubclassOf(typeof(Service)) && !t.IsAbstract && !running.Exists(t.IsInstanceOfType));
        Assert.Empty(idle.Select(static t => t.Name));
    });

    private sealed class Bank : Service<Bank, Bank.Observer>, Thrift.Observer
    {
        public interface Observer { void OnPaid(int coins); }
        public bool toldOfThrift;
        public void Pay(int coins) => observers.Tell(o => o.OnPaid(coins));
        void Thrift.Observer.OnSpent(int total) => toldOfThrift = true;
    }

    private sealed class Thrift : Service<Thrift, Thrift.Observer>, Bank.Observer
    {
        public interface Observer { void OnSpent(int total); }
        public int spent;

        void Bank.Observer.OnPaid(int coins)
        {
            spent += coins;
            // Passes on the running total, not the single payment, so observers can simply store
            // what they hear.
            observers.Tell(o => o.OnSpent(spent));
        }
    }

    private sealed class Broken : Service<Broken, Service.Nobody>, Bank.Observer
    {
        /// <summary>
        /// Static, because after the failed start there is no instance left to ask.
        /// </summary>
        public static bool heard;
        protected override bool Start() => throw new InvalidOperationException("no ink");
        void Bank.Observer.OnPaid(int coins) => heard = true;
    }

    private sealed class Screen : Thrift.Observer
    {
        public int heard;
        void Thrift.Observer.OnSpent(int total) => heard = total;
    }
}
