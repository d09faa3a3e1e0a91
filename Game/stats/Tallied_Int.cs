/*
 * Keeps a running balance beside the list of credits that made it up. Credit changes both
 * together, so the entries add up to the balance, and Keep stores them under two keys.
 */
namespace DuridaRuvir;

/// <summary>
/// A counter that remembers how it grew: a short log of its credits, oldest first.
/// A full log folds every further credit into its first entry.
/// </summary>
public sealed class Tallied_Int(int maxTransactionHistory)
{
    private int balance;
    private readonly int maxTransactionLength = maxTransactionHistory;
    private readonly List<int> trans = new(maxTransactionHistory);
    private (string Balance, string Trans) keys = ("", "");

    public void Credit(int val)
    {
        if (val == 0) return;
        balance += val;
        // With room for 3, credits of 5, 2, 1 and 4 leave 9, 2, 1 and a balance of 12. The room
        // must be at least 1, as entry 0 has to exist.
        if (trans.Count == maxTransactionLength) trans[0] += val;
        else trans.Add(val);
    }

    public static Tallied_Int operator ++(Tallied_Int t)
    {
        // The same object is changed and returned, so even t++ yields the raised count.
        t.Credit(1);
        return t;
    }

    public static implicit operator int(Tallied_Int t) => t.balance;

    public string GetTransStr() => TransToCSV();
    public string TransToCSV() => Util.ListToCSV_int(trans);

    public void CSVToTrans(string? csv)
    {
        trans.Clear();
        foreach (var piece in (csv ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int v)) trans.Add(v);
        // A balance saved without a log becomes its single entry. This needs the balance to be
        // read first, as Keep does.
        if (balance != 0 && trans.Count == 0) trans.Add(balance);
    }

    public void Keep(Ledger l, string name)
    {
        if (keys.Balance != name) keys = (name, name + ".trans");
        l.Keep(name, ref balance);
        if (l.Reads) CSVToTrans(l.Node[keys.Trans].AsText);
        else l.Keep(keys.Trans, trans);
    }
}
