namespace DuridaRuvir;

/// <summary>
/// Serves adverts that nobody sees. By itself each is there two frames after it was asked for and is watched to its end;
/// tests and robots say otherwise.
/// </summary>
public sealed class TestAdverts : NoAdverts
{
    private const int AnswerFrames = 2;

    /// <summary>What is served from a unit; null for nothing.</summary>
    public Func<AdvertFormat, string, TestAdvert?> Serves { get; set; } = static (_, _) => new TestAdvert();
    /// <summary>Gets the answer to each request and gives it when it likes, or twice, or never.</summary>
    public Action<Action> Answers { get; set; } = static answer => TimerService.Get()!.ExecuteAfterFrames(AnswerFrames, answer);
    /// <summary>What was asked for: "Rewarded house/r".</summary>
    public List<string> Asked { get; } = [];
    /// <summary>A network's adverts: they need the web, the player's switch and consent.</summary>
    public bool IsNetwork { get; set; }
    public string Choice { get; private set; } = "";

    public override bool IsThere => true;
    public override bool NeedsNetwork => IsNetwork;
    public override bool RewardsAreAdverts => IsNetwork;
    public override bool CanPersonalise => IsNetwork;
    public override bool HasPrivacyForm => IsNetwork;
    public override void SetPersonal(bool personal) => Choice += personal ? "+" : "-";
    public override void GetAdvertisingId(Action<string> answer) => MainThread.Post(() => answer("id-of-this-machine"));

    public override void Load(AdvertFormat format, string unit, bool personal, Action<IAdvert?> answer)
    {
        Asked.Add($"{format} {unit}");
        var served = new Lazy<TestAdvert?>(() => Serves(format, unit));
        Answers(() => answer(served.Value));
    }
}
