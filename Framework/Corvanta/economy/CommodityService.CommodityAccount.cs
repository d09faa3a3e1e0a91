/*
 * Holds one named balance, the band it falls in and the labels its credits and debits are reported
 * under. The service looks the account up and checks amount and capacity before it calls Transact,
 * which checks neither. Keep passes the balance through a ledger and takes it back only when the
 * ledger reads. Whatever sets Balance calls UpdateBand afterwards, so the two agree.
 */
namespace DuridaRuvir;

public sealed partial class CommodityService
{
    private sealed class CommodityAccount
    {
        private readonly IReadOnlyList<int> bandThresholds;

        public CommodityAccount(string name, int balance, IReadOnlyList<int> bandThresholds, bool tracked)
        {
            (Name, Balance, this.bandThresholds, Tracked) = (name, balance, bandThresholds, tracked);
            var told = name.Replace('.', '_');
            CreditEvent = ("Transaction_Credit", "TxCr" + told, "TxC" + name[0]);
            DebitEvent = ("Transaction_Debit", "TxDb" + told, "TxD" + name[0]);
            UpdateBand();
        }

        public string Name { get; }
        /// <summary>What a transaction is reported as.</summary>
        public (string Category, string Name, string Code) CreditEvent { get; }
        public (string Category, string Name, string Code) DebitEvent { get; }
        public bool Tracked { get; }
        public int Balance { get; private set; }
        /// <summary>The last threshold that the balance is above.</summary>
        public int Band { get; private set; }

        public void Transact(int amount)
        {
            // Summed as long so that it cannot wrap: 2,147,483,000 plus 1,000 stops at
            // 2,147,483,647.
            Balance = (int)Math.Clamp((long)Balance + amount, int.MinValue, int.MaxValue);
            UpdateBand();
        }

        public void Keep(Ledger l)
        {
            int balance = Balance;
            l.Keep(Name, ref balance);
            if (!l.Reads) return;
            Balance = balance;
            UpdateBand();
        }

        private void UpdateBand()
        {
            if (bandThresholds.Count < 2) return;
            // Thresholds must ascend, and the comparison is strict: with 0, 20, 50 a balance of 20
            // gives band 0 and 21 gives 20.
            int i = 1;
            while (i < bandThresholds.Count && bandThresholds[i] < Balance) i++;
            Band = bandThresholds[i - 1];
        }
    }
}
