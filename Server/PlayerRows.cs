/*
 * Gathers the rows stored for an identity across the tables and deletes some or all of them. AllOf
 * is the one search: it follows the logins to secrets, accounts and score lines, and the delete
 * methods choose from its list. Once the logins are gone, what they lead to can no longer be
 * found.
 */
namespace DuridaRuvir;

/// <summary>Every row that has to do with a player. What is shown and what is deleted cannot differ.</summary>
internal sealed class PlayerRows(ITables tables, Uploads uploads, ScoreLists lists, Commands commands)
{
    public async Task<List<(StoredTable Table, StoredRow Row)>> AllOf(string identity)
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
            // A login row stands for a secret or a network: of "secret 3F" the part "3F" is the
            // group in Secrets, while a network's row names its owner and social id.
            if (login.Member.StartsWith(Accounts.SecretMark, StringComparison.Ordinal))
            {
                await Take(Accounts.Secrets, login.Member[Accounts.SecretMark.Length..]);
                continue;
            }
            await Take(Accounts.Owners, login.Text("owner"));
            var socialId = login.Text("socialId");
            // The row that SignIn puts here has no "group"; one that has it leads to a line in
            // that country's list.
            foreach (var place in await Take(ScoreLists.Players, socialId))
                if (place.Text("group") is { Length: > 0 } country) await TakeLine(ScoreLists.National, country, socialId);
            // Lines are looked up by key, modes counting from 1: 3 modes and 2 kept weeks would
            // make 9 lookups for each network.
            for (int mode = 1; mode <= ScoreLists.Modes; mode++)
            {
                await TakeLine(ScoreLists.AllTime, lists.Group(mode), socialId);
                foreach (var week in lists.KeptWeeks) await TakeLine(ScoreLists.Weekly, lists.WeekGroup(mode, week), socialId);
            }
        }
        return all;
    }

    private static bool IsLine(StoredTable table) =>
        table == ScoreLists.AllTime || table == ScoreLists.Weekly || table == ScoreLists.National;

    /// <returns>How many rows are gone.</returns>
    public async Task<int> DeleteLines(string identity) =>
        await Delete((await AllOf(identity)).Where(static s => IsLine(s.Table)));

    /// <summary>What the player has reached and sent in. Sign-ins stay.</summary>
    public async Task DeleteDeeds(string identity)
    {
        await uploads.Remove(identity);
        await Delete((await AllOf(identity)).Where(static s => IsLine(s.Table) || s.Table == Commands.Table));
    }

    /// <returns>How many rows are gone.</returns>
    public async Task<int> DeleteAll(string identity)
    {
        // The list must be complete before the first row goes, as the logins are needed to build
        // it.
        var all = await AllOf(identity);
        await uploads.Remove(identity);
        // The logins lead to everything else: whoever is interrupted can begin again.
        return await Delete(all.OrderBy(static s => s.Table == Accounts.Logins));
    }

    /// <summary>
    /// Keeps the order it is given, which DeleteAll needs, and counts the rows it was handed,
    /// whether or not the store still had them.
    /// </summary>
    private async Task<int> Delete(IEnumerable<(StoredTable Table, StoredRow Row)> rows)
    {
        int deleted = 0;
        foreach (var (table, row) in rows)
        {
            await tables.Delete(table, row.Group, row.Member);
            deleted++;
        }
        return deleted;
    }
}
