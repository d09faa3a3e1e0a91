/*
 * Keeps rows in a SQLite file, with a table and an index for each StoredTable name, made when a
 * call first needs them. Each call opens a connection of its own, which goes back to the pool when
 * the call ends, so calls share only the lock and the set of made tables. Writes of this process
 * take turns at the lock, while reads run beside them.
 */
using System.Collections.Concurrent;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace DuridaRuvir;

/// <summary>One file on this machine. Each kind of rows is a table of group, member, order and body.</summary>
internal sealed class SqliteTables : ITables, IDisposable
{
    // A document is a text full of quotes, each of which would take six characters otherwise.
    private static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly string connection;
    /// <summary>
    /// Names of the tables that this instance has already made; the value means nothing.
    /// </summary>
    private readonly ConcurrentDictionary<string, bool> made = [];
    // Whoever finds the file busy sleeps for a long time; here they queue instead.
    private readonly Lock writing = new();

    public SqliteTables(string file)
    {
        connection = new SqliteConnectionStringBuilder { DataSource = file }.ToString();
        try
        {
            // The first opening is done here so that a bad path fails at the start. The WAL mode
            // is stored in the file, so later connections need not set it.
            using var c = Open();
            // Readers never wait for a writer, and no write waits for the disk: after a power cut the last moments may be missing.
            Run(c, "PRAGMA journal_mode = WAL");
        }
        catch (SqliteException e)
        {
            throw new IOException($"'{file}' does not open. Do it and the files beside it belong to who runs this? {e.Message}", e);
        }
    }

    public void Dispose()
    {
        using var c = new SqliteConnection(connection);
        // Disposed connections stay open in the pool and would hold the file; the pool is found by
        // the connection string, so this one need not be opened.
        SqliteConnection.ClearPool(c);
    }

    public Task<StoredRow?> Put(StoredTable table, StoredRow row, PutOnly only, string seen)
    {
        using var c = Open(table);
        // Ends with a written row or with the one in the way. It goes round again only if that row
        // was deleted between the two statements.
        while (true)
        {
            // The bare "order" is the stored one, "excluded" the new: with 50 stored, 51 is
            // written, but another 50 is not. A stored row without a "mark" gives NULL, which
            // equals nothing, so IfSeen leaves it alone.
            var condition = only switch
            {
                PutOnly.IfHigher => "WHERE excluded.\"order\" > \"order\"",
                PutOnly.IfSeen => "WHERE body ->> 'mark' = $seen",
                _ => "",
            };
            using var put = Command(c, $"""
                INSERT INTO "{table.Name}" VALUES ($group, $member, $order, $body) ON CONFLICT DO UPDATE
                SET "order" = excluded."order", body = excluded.body {condition}
                """,
                ("$group", row.Group), ("$member", row.Member), ("$order", row.Order), ("$body", row.Body.ToJsonString(Plain)));
            if (only == PutOnly.IfSeen) put.Parameters.AddWithValue("$seen", seen);
            // An insert or update counts one row; a conflict whose condition fails counts none.
            lock (writing)
                if (put.ExecuteNonQuery() > 0) return Task.FromResult<StoredRow?>(null);
            // It may be gone by now.
            if (Read(c, table, row.Group, row.Member) is { } there) return Task.FromResult<StoredRow?>(there);
        }
    }

    public Task<IReadOnlyList<StoredRow>> Top(StoredTable table, string group, int most)
    {
        using var c = Open(table);
        using var top = Command(c, $"""
            SELECT member, "order", body FROM "{table.Name}" WHERE "group" = $group ORDER BY "order" DESC LIMIT $most
            """, ("$group", group), ("$most", most));
        using var rows = top.ExecuteReader();
        List<StoredRow> all = [];
        while (rows.Read()) all.Add(new(group, rows.GetString(0), rows.GetInt64(1), Body(rows.GetString(2))));
        return Task.FromResult<IReadOnlyList<StoredRow>>(all);
    }

    public Task<IReadOnlyList<StoredRow>> Get(StoredTable table, string group, IReadOnlyCollection<string> members)
    {
        using var c = Open(table);
        // A member named twice gives one row, and one that is missing gives none. Each is a query
        // of its own, so a write may fall between them.
        return Task.FromResult<IReadOnlyList<StoredRow>>(
            [.. members.Distinct().Select(m => Read(c, table, group, m)).OfType<StoredRow>()]);
    }

    public Task Delete(StoredTable table, string group, IReadOnlyCollection<string> members)
    {
        using var c = Open(table);
        lock (writing)
        {
            // All members go or none: an exception before the commit rolls back. Commands made
            // from this connection join the transaction by themselves.
            using var all = c.BeginTransaction();
            foreach (var m in members)
                Run(c, $"""DELETE FROM "{table.Name}" WHERE "group" = $group AND member = $member""", ("$group", group), ("$member", m));
            all.Commit();
        }
        return Task.CompletedTask;
    }

    private static StoredRow? Read(SqliteConnection c, StoredTable table, string group, string member)
    {
        using var get = Command(c, $"""SELECT "order", body FROM "{table.Name}" WHERE "group" = $group AND member = $member""",
            ("$group", group), ("$member", member));
        using var row = get.ExecuteReader();
        return row.Read() ? new(group, member, row.GetInt64(0), Body(row.GetString(1))) : null;
    }

    private static JsonObject Body(string text) => JsonNode.Parse(text)!.AsObject();

    private SqliteConnection Open()
    {
        var c = new SqliteConnection(connection);
        c.Open();
        // Unlike the journal mode, this belongs to the connection and is lost with it, so each
        // opening sets it.
        Run(c, "PRAGMA synchronous = NORMAL");
        return c;
    }

    private SqliteConnection Open(StoredTable table)
    {
        var c = Open();
        // Two threads may both get past this; IF NOT EXISTS makes the second run harmless. The
        // name is noted only after the tables are there, so a failure is tried again.
        if (made.ContainsKey(table.Name)) return c;
        lock (writing)
            Run(c, $"""
                CREATE TABLE IF NOT EXISTS "{table.Name}" ("group" TEXT, member TEXT, "order" INTEGER, body TEXT, PRIMARY KEY ("group", member));
                CREATE INDEX IF NOT EXISTS "{table.Name} by order" ON "{table.Name}" ("group", "order");
                """);
        made[table.Name] = true;
        return c;
    }

    /// <summary>
    /// Values are bound, but a table name cannot be and stands in the text itself, so it must come
    /// from the code and not from a request.
    /// </summary>
    private static SqliteCommand Command(SqliteConnection c, string text, params ReadOnlySpan<(string Name, object Value)> parameters)
    {
        var command = c.CreateCommand();
        command.CommandText = text;
        foreach (var (name, value) in parameters) command.Parameters.AddWithValue(name, value);
        return command;
    }

    private static void Run(SqliteConnection c, string text, params ReadOnlySpan<(string Name, object Value)> parameters)
    {
        using var command = Command(c, text, parameters);
        command.ExecuteNonQuery();
    }
}
