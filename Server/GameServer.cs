using System.Net;
using System.Runtime.InteropServices;
using Microsoft.AspNetCore.Authentication;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server.Features;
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
    public static async Task<GameServer> Start(IEnumerable<KeyValuePair<string, string?>>? own = null, TimeProvider? clock = null)
    {
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.Configuration.AddJsonFile("appsettings.json").AddEnvironmentVariables().AddInMemoryCollection(own);
        var settings = builder.Configuration.Get<ServerSettings>()!;
        if (settings.Fault() is { } fault) throw new InvalidDataException(fault);
        clock ??= TimeProvider.System;

        // Below warnings stand whole queries, and with them what nobody else may read.
        builder.Logging.SetMinimumLevel(LogLevel.Warning).AddSimpleConsole();
        builder.WebHost.UseKestrel((context, kestrel) =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Configure(context.Configuration.GetSection("Kestrel"));
        }).UseUrls(settings.Address);

        var sessions = new Sessions(settings, clock);
        builder.Services.AddRoutingCore().AddAuthorization()
            .AddSingleton(settings).AddSingleton(clock).AddSingleton(sessions)
            .AddSingleton<ITables>(_ => new SqliteTables(Path.Combine(settings.Folder, "server.db")))
            .AddSingleton<IObjects>(new FolderObjects(Path.Combine(settings.Folder, "objects")))
            .AddSingleton<Accounts>().AddSingleton<Uploads>();
        // The usual AddAuthentication would also write keys to the disk, for cookies that nobody gets here.
        builder.Services.AddWebEncoders().AddSingleton<IAuthenticationConfigurationProvider, NoSchemes>()
            .AddAuthenticationCore(static o => o.DefaultScheme = "Session");
        var schemes = new AuthenticationBuilder(builder.Services).AddJwtBearer("Session", sessions.Check);
        foreach (var (network, account) in settings.Accounts) schemes.AddJwtBearer(network, o => IdTokens.Check(o, account, clock));
        builder.Services.ConfigureHttpJsonOptions(static json =>
        {
            json.SerializerOptions.PropertyNamingPolicy = null;
            json.SerializerOptions.RespectNullableAnnotations = true;
            json.SerializerOptions.RespectRequiredConstructorParameters = true;
        });

        var app = builder.Build();
        app.UseStatusCodePages(static context => context.HttpContext.Response.WriteAsJsonAsync(
            new { error = ((HttpStatusCode)context.HttpContext.Response.StatusCode).ToString() }));
        app.UseAuthentication();
        app.UseAuthorization();
        AccountRoutes.Map(app);
        ProgressRoutes.Map(app);
        await app.StartAsync();
        return new(app);
    }

    /// <summary>With the port that was free, if the settings asked for port 0.</summary>
    public string Address => app.Urls.First();

    /// <summary>As other players may see it.</summary>
    public static string CleanName(string name) => PlayerName.Clean(name);

    /// <summary>Until somebody presses Ctrl+C, or the system ends this program.</summary>
    public static async Task UntilStopped()
    {
        var end = new TaskCompletionSource();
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

    /// <summary>Whom the server believes is said by its own settings only.</summary>
    private sealed class NoSchemes : IAuthenticationConfigurationProvider
    {
        public IConfiguration AuthenticationConfiguration { get; } = new ConfigurationBuilder().Build();
    }
}
