using System.Text.Json.Nodes;

namespace DuridaRuvir;

/// <summary>
/// A kind of rows, and the names that its group, member and order have in a shared store. Only large groups are sorted by an index there,
/// and what was just written may be missing in it for a moment.
/// </summary>
public sealed record StoredTable(string Name, string Group = "Group", string Member = "Member", string Order = "Order",
    bool IsLarge = false);

/// <summary>One row: in its group it is found by its member and sorted by its order. The body is flat: texts and numbers.</summary>
public sealed record StoredRow(string Group, string Member, long Order, JsonObject Body)
{
    public string Text(string name) => Body[name]?.GetValue<string>() ?? "";
}

public enum PutOnly
{
    Freely,
    /// <summary>The order there is lower, or there is no such row.</summary>
    IfHigher,
    /// <summary>The row there has the "mark" that was seen last, or there is none.</summary>
    IfSeen,
}

/// <summary>What the server remembers. All copies of a server share it, so each call is whole by itself.</summary>
public interface ITables
{
    /// <returns>The row that stands in the way, or none: it was written.</returns>
    Task<StoredRow?> Put(StoredTable table, StoredRow row, PutOnly only = PutOnly.Freely, string seen = "");
    /// <summary>The rows of a group, highest order first.</summary>
    Task<IReadOnlyList<StoredRow>> Top(StoredTable table, string group, int most);
    /// <summary>Those of the members that are there, in any order.</summary>
    Task<IReadOnlyList<StoredRow>> Get(StoredTable table, string group, IReadOnlyCollection<string> members);
    Task Delete(StoredTable table, string group, IReadOnlyCollection<string> members);
}

internal static class TablesExt
{
    public static async Task<StoredRow?> Get(this ITables tables, StoredTable table, string group, string member) =>
        (await tables.Get(table, group, [member])).FirstOrDefault();

    public static Task Delete(this ITables tables, StoredTable table, string group, string member) =>
        tables.Delete(table, group, [member]);

    /// <summary>The whole group.</summary>
    public static async Task DeleteAll(this ITables tables, StoredTable table, string group)
    {
        while (await tables.Top(table, group, 100) is { Count: > 0 } rows)
            await tables.Delete(table, group, [.. rows.Select(static r => r.Member)]);
    }
}
