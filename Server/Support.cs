using System.Text.Json;
using System.Text.Json.Nodes;

namespace DuridaRuvir;

/// <summary>What customer support does on the server's own machine.</summary>
internal sealed class Support(ITables tables, IObjects objects, PlayerRows players, Commands commands)
{
    private const string Usage = """
        command IDENTITY FILE    tell the player's game to do what the JSON array in the file says
        show ID                  all that is stored of a player
        forget ID                delete it
        forget ID scores         delete only the lines in the score lists

        ID is an identity (us-east-1:...) or the id that other players see.
        A FILE with a message: [{"cmdType":"Message","cmdData":{"keys":[],"val":"Sorry for that!","valType":"string"}}]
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
            if (await commands.Write(identity, await File.ReadAllTextAsync(words[2])) is { } fault)
            {
                output.WriteLine(fault);
                return 1;
            }
            bool isKnown = (await players.AllOf(identity)).Exists(static s => s.Table != Commands.Table);
            output.WriteLine("The player's game will find it."
                + (isKnown ? "" : " Nothing else is stored of this player: is there a mistake in the id?"));
            return 0;
        }
        if (words[0] == "show") await Show(await players.AllOf(identity), output);
        else
        {
            int deleted = words.Length == 3 ? await players.DeleteLines(identity) : await players.DeleteAll(identity);
            output.WriteLine($"{deleted} rows are deleted.");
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
