using System.Text.Json;
using System.Text.Json.Nodes;

namespace DuridaRuvir;

/// <summary>What customer support does on the server's own machine.</summary>
internal sealed class Support(ITables tables, IObjects objects, Uploads uploads, ScoreLists lists, Commands commands)
{
    private const string Usage = """
        command IDENTITY FILE    tell the player's game to do what the JSON array in the file says
        show ID                  all that is stored of a player
        forget ID                delete it
        forget ID scores         delete only the lines in the score lists

        ID is an identity (us-east-1:...) or the id that other players see.
        """;

    public async Task<int> Run(string[] words, TextWriter output)
    {
        if (words is not (["command", _, _] or ["show" or "forget", _] or ["forget", _, "scores"]))
        {
            output.WriteLine(Usage);
            return 2;
        }
        if (await Identity(words[1]) is not { } identity)
        {
            output.WriteLine($"Nobody is known by '{words[1]}'.");
            return 1;
        }
        if (words[0] == "command")
        {
            var fault = await commands.Write(identity, await File.ReadAllTextAsync(words[2]));
            output.WriteLine(fault ?? "The player's game will find it.");
            return fault is null ? 0 : 1;
        }
        var all = await AllOf(identity);
        if (words[0] == "show") await Show(all, output);
        else
        {
            if (words.Length == 3) all.RemoveAll(static s => !IsLine(s.Table));
            else await uploads.Remove(identity);
            // The logins lead to everything else: whoever is interrupted can begin again.
            foreach (var (table, row) in all.OrderBy(static s => s.Table == Accounts.Logins))
                await tables.Delete(table, row.Group, row.Member);
            output.WriteLine($"{all.Count} rows are deleted.");
        }
        return 0;
    }

    /// <summary>The signs that the game exchanges in an id that it shows: "r" for "a" and "a" for "r".</summary>
    private const string Exchanged = "areo_-172946";

    /// <summary>Players send their ids as the game shows them.</summary>
    private async Task<string?> Identity(string id)
    {
        if (id.Contains(':')) return id.Replace('_', '-').ToLowerInvariant();
        var exchanged = string.Concat(id.Select(static c => Exchanged.IndexOf(c) is >= 0 and var i ? Exchanged[i ^ 1] : c));
        foreach (var i in new[] { id, exchanged })
            if (await tables.Get(ScoreLists.Players, i, "identity") is { } row) return row.Text("identity");
        return null;
    }

    private static bool IsLine(StoredTable table) =>
        table == ScoreLists.AllTime || table == ScoreLists.Weekly || table == ScoreLists.National;

    /// <summary>Every row that has to do with a player. What is shown and what is deleted cannot differ.</summary>
    private async Task<List<(StoredTable Table, StoredRow Row)>> AllOf(string identity)
    {
        List<(StoredTable, StoredRow)> all = [];
        async Task<IReadOnlyList<StoredRow>> Take(StoredTable table, string group)
        {
            var rows = await tables.Top(table, group, int.MaxValue);
            all.AddRange(rows.Select(r => (table, r)));
            return rows;
        }

        async Task TakeLine(StoredTable table, string group, string socialId)
        {
            if (await tables.Get(table, group, socialId) is { } line) all.Add((table, line));
        }

        await Take(ProgressRoutes.Table, identity);
        foreach (var kind in Uploads.Kinds) await Take(Uploads.Table, Uploads.Group(kind, identity));
        await Take(Commands.Table, commands.Group(identity));
        foreach (var login in await Take(Accounts.Logins, identity))
        {
            if (login.Member.StartsWith(Accounts.SecretMark, StringComparison.Ordinal))
            {
                await Take(Accounts.Secrets, login.Member[Accounts.SecretMark.Length..]);
                continue;
            }
            await Take(Accounts.Owners, login.Text("owner"));
            var socialId = login.Text("socialId");
            foreach (var place in await Take(ScoreLists.Players, socialId))
                if (place.Text("group") is { Length: > 0 } country) await TakeLine(ScoreLists.National, country, socialId);
            for (int mode = 1; mode <= ScoreLists.Modes; mode++)
            {
                await TakeLine(ScoreLists.AllTime, lists.Group(mode), socialId);
                foreach (var week in lists.KeptWeeks) await TakeLine(ScoreLists.Weekly, lists.WeekGroup(mode, week), socialId);
            }
        }
        return all;
    }

    private async Task Show(List<(StoredTable Table, StoredRow Row)> all, TextWriter output)
    {
        foreach (var (table, row) in all)
        {
            var shown = (JsonObject)row.Body.DeepClone();
            if (table == Uploads.Table && await objects.Get(row.Member) is { } content) shown["content"] = Convert.ToBase64String(content);
            output.WriteLine($"{table.Name} {row.Group} {row.Member} {row.Order} {shown.ToJsonString(JsonSerializerOptions.Web)}");
        }
        output.WriteLine($"{all.Count} rows");
    }
}
