using System.Security.Claims;
using Microsoft.AspNetCore.Authentication;
using Microsoft.AspNetCore.Authentication.JwtBearer;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Options;
using Microsoft.IdentityModel.Tokens;

namespace DuridaRuvir;

/// <summary>What a network says about a player: read once, never kept.</summary>
internal static class IdTokens
{
    /// <summary>Signed by the network, for this game, and of now.</summary>
    public static void Check(JwtBearerOptions options, AccountSettings account, TimeProvider clock)
    {
        options.Authority = account.Authority;
        options.Audience = account.ClientId;
        options.RequireHttpsMetadata = new Uri(account.Authority).Scheme == "https"; // or it is on this machine
        // Otherwise "sub" comes under another name, and all accounts are one.
        options.MapInboundClaims = false;
        options.BackchannelTimeout = TimeSpan.FromSeconds(10);
        options.TokenValidationParameters.LifetimeValidator = (from, to, _, _) => Sessions.IsNow(clock, from, to);
        options.Events = new()
        {
            OnMessageReceived = static context =>
            {
                context.Token = context.HttpContext.Items[typeof(IdTokens)] as string;
                return Task.CompletedTask;
            },
            OnAuthenticationFailed = static context =>
            {
                context.HttpContext.RequestServices.GetRequiredService<Complaints>()
                    .Tell($"A sign-in with {context.Scheme.Name} was refused: {Reason(context.Exception)}");
                return Task.CompletedTask;
            },
        };
    }

    /// <summary>In words of our own, as the others may quote the token.</summary>
    private static string Reason(Exception e) => e switch
    {
        SecurityTokenInvalidAudienceException => "the token is for another ClientId than the settings name",
        SecurityTokenInvalidLifetimeException => "the token is not of now; is this machine's clock right?",
        SecurityTokenInvalidIssuerException => "the token is of another network",
        SecurityTokenSignatureKeyNotFoundException or SecurityTokenInvalidSignatureException => "the network has not signed the token",
        _ => "the token cannot be read",
    };

    /// <returns>Nobody, if the token is refused; none, if the network cannot be asked for its keys.</returns>
    public static async Task<ClaimsPrincipal?> Read(HttpContext context, string network, string token)
    {
        try
        {
            var options = context.RequestServices.GetRequiredService<IOptionsMonitor<JwtBearerOptions>>().Get(network);
            await options.ConfigurationManager!.GetConfigurationAsync(context.RequestAborted);
        }
        catch (InvalidOperationException e)
        {
            context.RequestServices.GetRequiredService<Complaints>().Tell(network + " cannot be asked for its keys: ",
                e.GetBaseException().Message);
            return null;
        }
        context.Items[typeof(IdTokens)] = token;
        return (await context.AuthenticateAsync(network)).Principal ?? new ClaimsPrincipal();
    }
}
