using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.RateLimiting;

namespace DuridaRuvir;

/// <summary>How much one player may ask and send.</summary>
internal static class Limits
{
    /// <summary>Behind a proxy all players share one address: who really asks is believed of named proxies only.</summary>
    public static ForwardedHeadersOptions Forwarded(ServerSettings settings)
    {
        var options = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor };
        foreach (var p in settings.Proxies) options.KnownProxies.Add(IPAddress.Parse(p));
        return options;
    }

    public static void Requests(RateLimiterOptions options, LimitSettings limits)
    {
        options.RejectionStatusCode = StatusCodes.Status429TooManyRequests;
        options.GlobalLimiter = PartitionedRateLimiter.CreateChained(
            PartitionedRateLimiter.Create<HttpContext, string>(c =>
                InAMinute(Address(c), limits.RequestsOfAddress)),
            PartitionedRateLimiter.Create<HttpContext, string>(c =>
                InAMinute(c.User.FindFirst("sub")?.Value ?? "", limits.RequestsOfIdentity)));
    }

    private static RateLimitPartition<string> InAMinute(string who, int most) => who.Length == 0 || most == 0
        ? RateLimitPartition.GetNoLimiter(who)
        : RateLimitPartition.GetFixedWindowLimiter(who, _ => new() { PermitLimit = most, Window = TimeSpan.FromMinutes(1) });

    /// <summary>One household has any number of the newer addresses, which begin alike.</summary>
    public static string Address(HttpContext context) => context.Connection.RemoteIpAddress switch
    {
        null => "",
        { IsIPv4MappedToIPv6: true } address => address.MapToIPv4().ToString(),
        { AddressFamily: AddressFamily.InterNetworkV6 } address => Convert.ToHexString(address.GetAddressBytes(), 0, 8),
        var address => address.ToString(),
    };

    /// <summary>
    /// Anything larger is not even read, and its sender only sees the connection close. A picture grows by a third as text, and a
    /// document may double; there is little else beside it.
    /// </summary>
    public static long Body(LimitSettings limits) => Math.Max(limits.Document * 2L, limits.Picture * 4L / 3) + 16384;
}
