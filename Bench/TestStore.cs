namespace DuridaRuvir;

/// <summary>
/// A store in which nothing is charged. It behaves like a checkout page in the browser: what happens there goes on while the game is
/// closed or killed, in a file of its own. Whoever ends the game over the question pays meanwhile.
/// </summary>
public sealed class TestStore : IStore
{
    private const string Open = "open", Paid = "paid", Finished = "finished", Void = "void";
    private const int AnswerFrames = 10;

    /// <summary>Asked for each purchase, and told the answer. By itself it asks the player.</summary>
    public Action<StoreProduct, Action<StoreOutcome>> Customer { get; set; } = AskPlayer;
    public Action<StoreNews>? Told { get; set; }
    public bool IsThere => true;
    /// <summary>Nobody answers the game's calls.</summary>
    public bool IsAway { get; set; }

    private Json? book;
    /// <summary>Questions asked since the start.</summary>
    private readonly HashSet<string> asked = [];

    private static string BookPath => Path.Combine(Platform.DataFolder, "teststore.json");
    /// <summary>By transaction: the product and what became of it.</summary>
    private Json Book => book ??= Json.Parse(SafeFile.ReadText(BookPath)) ?? Json.NewObject();

    /// <summary>Products that were paid, in their order.</summary>
    public IEnumerable<string> Payments =>
        Book.Items.Where(static p => p["state"].AsText is Paid or Finished).Select(static p => p["product"].AsText);
    /// <summary>Purchases that were begun, and the game has not said yet that it handed over what was paid.</summary>
    public int Unsettled => Book.Items.Count(static p => p["state"].AsText is Open or Paid);

    private void Note(string transaction, string state)
    {
        Book[transaction]["state"] = state;
        SafeFile.Write(BookPath, Book.ToString());
    }

    public void Connect(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>?> answer) => Later(() =>
    {
        if (IsAway)
        {
            answer(null);
            return;
        }
        answer([.. ids.Select(ProductOf).OfType<StoreProduct>()]);
        foreach (var t in Book.Keys.ToArray())
            if (Book[t]["state"].AsText is Open or Paid && !asked.Contains(t)) Tell(t, StoreOutcome.Paid);
    });

    private StoreProduct? ProductOf(string id) => IAPPackService.Get()!.GetIAPPackByID(id) is not { } pack ? null
        : new(id, Loc(pack.title), Util.Format("€{0:0.00}", pack.configPrice), pack.configPrice, "EUR",
            !pack.IsConsumable() && Payments.Contains(id));

    public void Buy(string id)
    {
        var open = Book.Keys.FirstOrDefault(t => Book[t]["product"].AsText == id && Book[t]["state"].AsText is Open or Paid);
        if (open is null)
        {
            open = $"test-{Book.Count + 1}";
            Book.ObjectAt(open)["product"] = id;
            Note(open, Open);
        }
        asked.Add(open);
        if (Book[open]["state"].AsText == Paid)
        {
            Tell(open, StoreOutcome.Paid);
            return;
        }
        Later(() => Customer(ProductOf(id)!, outcome =>
        {
            // Whoever opened the page twice answers once.
            if (Book[open]["state"].AsText == Open) Tell(open, outcome);
        }));
    }

    public void Finish(string transaction) => Note(transaction, Finished);

    private void Tell(string transaction, StoreOutcome outcome)
    {
        var id = Book[transaction]["product"].AsText;
        bool paid = outcome == StoreOutcome.Paid;
        if (outcome != StoreOutcome.Deferred) Note(transaction, paid ? Paid : Void);
        Later(() => Told?.Invoke(new(outcome, id, paid ? transaction : "", outcome == StoreOutcome.Failed ? "declined" : "")));
    }

    private static void Later(Action action) => TimerService.Get()!.ExecuteAfterFrames(AnswerFrames, action);

    private static void AskPlayer(StoreProduct product, Action<StoreOutcome> answer)
    {
        if (DialogService.Get().IsDialogActive())
        {
            Later(() => AskPlayer(product, answer));
            return;
        }
        UtilExt.StopActivityIndicator();
        DialogService.Get().ShowMessge($"{product.Title}, {product.PriceText}", "Test purchase, nothing is charged",
            MessageBoxType.YesNoCancel, r => answer(r switch
            {
                MessageResponse.Yes => StoreOutcome.Paid,
                MessageResponse.No => StoreOutcome.Failed,
                _ => StoreOutcome.Cancelled,
            }));
    }

    [Bench("shop", "opens the game with a store in which nothing is charged (arguments of the game)")]
    private static int Run(string[] args)
    {
        Platform.Store = new TestStore();
        return Program.Run(["--data", Host.UsualDataFolder("Penalty Bench"), .. args], "Bench");
    }
}
