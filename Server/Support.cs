/*
 * Carries out one support command given as words, writes the outcome as text and returns 0 for
 * success or 1 for failure. Knows must have accepted the words before Run gets them, as Run reads
 * them by position. Run first handles a shared picture by itself; otherwise Identity turns the
 * given id into an identity, on which the command then works.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace DuridaRuvir;

/// <summary>What customer support does on the server's own machine.</summary>
internal sealed class Support(ITables tables, IObjects objects, PlayerRows players, Commands commands, Uploads uploads)
{
    public const string Usage = """
        command ID FILE          tell the player's game to do what the JSON array in the file says
        show ID                  all that is stored of a player
        forget ID                delete it
        forget ID scores         delete only the lines in the score lists
        forget ADDRESS           delete only the shared picture that is seen there

        ID is an identity (us-east-1:...), the id that other players see, or the address of a picture that the player has shared.
        A FILE with a message: [{"cmdType":"Message","cmdData":{"keys":[],"val":"Sorry for that!","valType":"string"}}]
        """;

    /// <summary>
    /// Run takes any third word after "forget" for "scores", so a misspelt one must be refused
    /// here.
    /// </summary>
    public static bool Knows(string[] words) => words is ["command", _, _] or ["show" or "forget", _] or ["forget", _, "scores"];

    public async Task<int> Run(string[] words, TextWriter output)
    {
        // Only the two-word form deletes just the picture; with "show" or "scores" an address
        // stands for the player who shared it.
        if (words is ["forget", var address] && Uploads.NameIn(address) is { } picture)
        {
            bool wasThere = await uploads.RemoveShared(picture);
            output.WriteLine(wasThere ? "The picture is deleted." : "There is no such picture.");
            return wasThere ? 0 : 1;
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
            // Rows of commands do not count, or the one just written could make a mistyped id look
            // known.
            bool isKnown = (await players.AllOf(identity)).Exists(static s => s.Table != Commands.Table);
            output.WriteLine("The player's game will find it."
                + (isKnown ? "" : " Nothing else is stored of this player: is there a mistake in the id?"));
            return 0;
        }
        if (words[0] == "show")
        {
            // Shows whom a short id or an address led to.
            if (identity != words[1]) output.WriteLine(identity);
            await Show(await players.AllOf(identity), output);
        }
        else
        {
            int deleted = words.Length == 3 ? await players.DeleteLines(identity) : await players.DeleteAll(identity);
            output.WriteLine($"{deleted} rows are deleted.");
        }
        return 0;
    }

    /// <summary>The signs that the game exchanges in an id that it shows: "r" for "a" and "a" for "r".</summary>
    private const string Exchanged = "areo_-172946";

    /// <summary>Players send their ids as the game shows them, and complain about addresses.</summary>
    private async Task<string?> Identity(string id)
    {
        if (Uploads.NameIn(id) is { } picture) return (await uploads.FindShared(picture))?.Identity;
        // Only brought into form, not looked up: "US_EAST-1:AB" becomes "us-east-1:ab" even if
        // nobody has it.
        if (id.Contains(':')) return id.Replace('_', '-').ToLowerInvariant();
        // Neighbours in the string are pairs, and ^ 1 goes from either to the other: "4" at 10
        // gives "6" at 11, and back. So "a1-" becomes "r7_"; other signs stay.
        var exchanged = string.Concat(id.Select(static c => Exchanged.IndexOf(c) is >= 0 and var i ? Exchanged[i ^ 1] : c));
        // The id as typed goes first, so the exchanged form counts only if that finds no row.
        foreach (var i in new[] { id, exchanged })
            if (await tables.Get(ScoreLists.Players, i, "identity") is { } row) return row.Text("identity");
        return null;
    }

    private async Task Show(List<(StoredTable Table, StoredRow Row)> all, TextWriter output)
    {
        foreach (var (table, row) in all)
        {
            // A copy, because the content is added to it and the row's own body should stay as it
            // was read.
            var shown = (JsonObject)row.Body.DeepClone();
            if (table == Uploads.Table && await objects.Get(row.Member) is { } content) shown["content"] = Convert.ToBase64String(content);
            output.WriteLine($"{table.Name} {row.Group} {row.Member} {row.Order} {shown.ToJsonString(JsonSerializerOptions.Web)}");
        }
        output.WriteLine($"{all.Count} rows");
    }
}
