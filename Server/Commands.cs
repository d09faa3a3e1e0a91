using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Extensions.Logging;

namespace DuridaRuvir;

/// <summary>
/// What customer support tells one player's game to do. Only the tool of this program writes it: over the network nobody can.
/// </summary>
internal sealed class Commands(ServerSettings settings, ITables tables, TimeProvider clock, ILogger<Commands> log)
{
    public static readonly StoredTable Table = new("CRMCommands", "gID_awsID", "tStmp", "tStmp", IsLarge: true);
    public const int Most = 50;

    private static readonly string[] Types =
        ["Message", "SetPlayerPrefs", "SetPlayerProgress", "AddPlayerPrefs", "AddPlayerProgress", "SaveProgressToS3"];

    public string Group(string identity) => $"{settings.GameId}_{identity}";

    /// <param name="text">An array of objects with "cmdType" and "cmdData".</param>
    /// <returns>What is wrong with it, or none: it waits for the player.</returns>
    public async Task<string?> Write(string identity, string text)
    {
        JsonArray commands;
        try { commands = JsonNode.Parse(text)!.AsArray(); }
        catch (Exception e) when (e is JsonException or InvalidOperationException or NullReferenceException)
        {
            return "That is no JSON array: " + e.Message;
        }
        foreach (var c in commands)
        {
            if (c is not JsonObject command || !IsKnown(command)) return $"No command of a known type ({string.Join(", ", Types)}): {c}";
            if ((string?)command["cmdType"] == "Message" && !HasText(command)) return $"A message needs its words as \"val\": {c}";
            command["awsID"] = identity;
        }
        // Two in one second need two names.
        for (var now = clock.GetUtcNow(); ; now = now.AddSeconds(1))
        {
            var stamp = now.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);
            var row = new StoredRow(Group(identity), stamp, long.Parse(stamp, CultureInfo.InvariantCulture),
                new() { ["cmds"] = commands.ToJsonString() });
            if (await tables.Put(Table, row, PutOnly.IfSeen) is null) return null;
        }
    }

    /// <summary>Newest first. What is not for this player, or of no known type, is reported and deleted instead.</summary>
    public async Task<IReadOnlyList<StoredRow>> Read(string identity)
    {
        var rows = await tables.Top(Table, Group(identity), Most);
        var foreign = rows.Where(r => !IsFor(identity, r)).ToArray();
        if (foreign.Length == 0) return rows;
        log.LogWarning("Foreign or unknown support commands for {Identity} are deleted: {Stamps}", identity,
            string.Join(", ", foreign.Select(static r => r.Member)));
        await Delete(identity, [.. foreign.Select(static r => r.Member)]);
        return [.. rows.Except(foreign)];
    }

    public Task Delete(string identity, IReadOnlyCollection<string> stamps) => tables.Delete(Table, Group(identity), stamps);

    private static bool IsFor(string identity, StoredRow row)
    {
        try
        {
            return JsonNode.Parse(row.Text("cmds"))!.AsArray().All(c =>
                c is JsonObject command && IsKnown(command) && command["awsID"] is JsonValue id && id.TryGetValue(out string? to)
                    && to == identity);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or NullReferenceException)
        {
            return false;
        }
    }

    private static bool IsKnown(JsonObject command) =>
        command["cmdType"] is JsonValue type && type.TryGetValue(out string? name) && Types.Contains(name)
            && command["cmdData"] is JsonObject;

    private static bool HasText(JsonObject command) =>
        command["cmdData"]!["val"] is JsonValue text && text.TryGetValue(out string? words) && !string.IsNullOrWhiteSpace(words);
}
