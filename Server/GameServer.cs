using System.Net;
using System.Runtime.InteropServices;
using System.Text.Encodings.Web;
using Microsoft.AspNetCore.Authentication;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;

namespace DuridaRuvir;

/// <summary>What stands between the game and a shared store: it alone decides who writes what.</summary>
public sealed class GameServer : IAsyncDisposable, IDisposable
{
    private readonly WebApplication app;

    private GameServer(WebApplication app) => this.app = app;

    /// <param name="own">Settings that count before those of the file and the environment.</param>
    /// <param name="clock">Says which week it is.</param>
    /// <param name="log">Gets what the console gets.</param>
    public static async Task<GameServer> Start(IEnumerable<KeyValuePair<string, string?>>? own = null, TimeProvider? clock = null,
        ILoggerProvider? log = null)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        var settings = Settings(builder.Configuration, own);
        clock ??= TimeProvider.System;

        // Below warnings, the log would hold whole queries, and with them what nobody else may read.
        builder.Logging.SetMinimumLevel(LogLevel.Warning).AddSimpleConsole();
        if (log is not null) builder.Logging.AddProvider(log);
        builder.WebHost.UseKestrel((context, kestrel) =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = Limits.Body(settings.Limits);
            kestrel.Configure(context.Configuration.GetSection("Kestrel"));
        }).UseUrls(settings.Address);

        var sessions = new Sessions(settings, clock);
        AddRooms(builder.Services, settings, clock).AddSingleton(sessions).AddHostedService<Sweeper>().AddRoutingCore().AddAuthorization()
            .AddRateLimiter(o => Limits.Requests(o, settings.Limits));
        // The usual AddAuthentication would also write keys to the disk, for cookies that nobody gets here.
        builder.Services.AddWebEncoders().AddSingleton<IAuthenticationConfigurationProvider, NoSchemes>()
            .AddAuthenticationCore(static o => o.DefaultScheme = "Session");
        var schemes = new AuthenticationBuilder(builder.Services).AddJwtBearer("Session", sessions.Check);
        foreach (var (network, account) in settings.Accounts) schemes.AddJwtBearer(network, o => IdTokens.Check(o, account, clock));
        builder.Services.ConfigureHttpJsonOptions(static json =>
        {
            json.SerializerOptions.PropertyNamingPolicy = null;
            json.SerializerOptions.Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping; // no page shows this
            json.SerializerOptions.RespectNullableAnnotations = true;
            json.SerializerOptions.RespectRequiredConstructorParameters = true;
        });

        var app = builder.Build();
        // A store that does not open is told in a line, and not by the host with all that called it.
        app.Services.GetRequiredService<ITables>();
        app.UseForwardedHeaders(Limits.Forwarded(settings));
        app.UseStatusCodePages(static context => context.HttpContext.Response.WriteAsJsonAsync(
            new { error = ((HttpStatusCode)context.HttpContext.Response.StatusCode).ToString() }));
        app.UseAuthentication();
        app.UseRateLimiter();
        app.UseAuthorization();
        AccountRoutes.Map(app);
        ProgressRoutes.Map(app);
        BoardRoutes.Map(app);
        CommandRoutes.Map(app);
        SharedRoutes.Map(app);
        await app.StartAsync();
        return new(app);
    }

    /// <summary>With the port that was free, if the settings asked for port 0.</summary>
    public string Address => app.Urls.First();

    /// <summary>What needs no network; the support tool works with the same.</summary>
    private static IServiceCollection AddRooms(IServiceCollection services, ServerSettings settings, TimeProvider clock) => services
        .AddSingleton(settings).AddSingleton(clock)
        .AddSingleton<ITables>(_ => Stores.Tables(settings.Folder, settings.Stores.DynamoDB))
        .AddSingleton<IObjects>(_ => Stores.Objects(settings.Folder, settings.Stores.S3, settings.Stores.Bucket))
        .AddSingleton<Accounts>().AddSingleton<Uploads>().AddSingleton<ScoreLists>().AddSingleton<Commands>()
        .AddSingleton<PlayerRows>().AddSingleton<Complaints>().AddSingleton<Support>();

    /// <summary>What customer support does beside a running server: <c>show ID</c> and the like.</summary>
    /// <returns>0 if it was done.</returns>
    public static async Task<int> RunTool(string[] words, TextWriter output, IEnumerable<KeyValuePair<string, string?>>? own = null,
        TimeProvider? clock = null)
    {
        if (!Support.Knows(words))
        {
            output.WriteLine(Support.Usage);
            return words is ["help"] ? 0 : 2;
        }
        var settings = Settings(new ConfigurationManager(), own);
        if (Stores.AreMissing(settings.Folder, settings.Stores.DynamoDB))
        {
            output.WriteLine($"No server keeps anything in '{settings.Folder}'. Is \"Data\" the same here as for the server?");
            return 1;
        }
        await using var rooms = AddRooms(new ServiceCollection().AddLogging(), settings, clock ?? TimeProvider.System)
            .BuildServiceProvider();
        return await rooms.GetRequiredService<Support>().Run(words, output);
    }

    private static ServerSettings Settings(ConfigurationManager from, IEnumerable<KeyValuePair<string, string?>>? own)
    {
        from.SetBasePath(AppContext.BaseDirectory).AddJsonFile("appsettings.json").AddEnvironmentVariables().AddInMemoryCollection(own);
        var settings = from.Get<ServerSettings>()!;
        return settings.Fault() is { } fault ? throw new InvalidDataException(fault) : settings;
    }

    /// <summary>As other players may see it.</summary>
    public static string CleanName(string name) => PlayerName.Clean(name);

    /// <summary>Until somebody presses Ctrl+C, or the system ends this program.</summary>
    public static async Task UntilStopped()
    {
        var end = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        void End(PosixSignalContext signal)
        {
            signal.Cancel = true; // what is being written will be whole
            end.TrySetResult();
        }
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        await end.Task;
    }

    public async ValueTask DisposeAsync()
    {
        await app.StopAsync();
        await app.DisposeAsync();
    }

    public void Dispose() => DisposeAsync().AsTask().GetAwaiter().GetResult();

    /// <summary>Only the server's own settings say whom it believes.</summary>
    private sealed class NoSchemes : IAuthenticationConfigurationProvider
    {
        public IConfiguration AuthenticationConfiguration { get; } = new ConfigurationBuilder().Build();
    }
}
