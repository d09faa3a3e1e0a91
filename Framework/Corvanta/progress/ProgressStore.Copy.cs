using System.Security.Cryptography;
using System.Text;

namespace DuridaRuvir;

// The copy online. It carries the mark of its last writer, and a write is refused unless it names that mark.
// Each mark is noted here before it is sent: when an answer is lost or the game is killed, the copy is still known as our own.
// Its second half says what the player had.
// A copy also names the marks before it, as the document here does: so the game finds where the two parted, even if the server shows
// an old copy again.
public sealed partial class ProgressStore
{
    /// <summary>What somebody else has written online since we last looked.</summary>
    /// <param name="Before">Marks that it goes on from, the newest first.</param>
    /// <param name="Parted">What the player had when that document and ours were the same; empty when nobody knows.</param>
    /// <param name="Clock">The player's, and when it was that on ours; none from an earlier game.</param>
    public sealed record Copy(string Document, string Mark, string[] Before, int Count, string Parted, double? Clock, double At)
    {
        public string Has => HasOf(Mark);
        /// <summary>Somebody has given everything up.</summary>
        public bool IsErased => Document == "{}";
    }

    /// <param name="failure">Why it did not come to an end, or null.</param>
    /// <param name="theirs">To be taken over with <see cref="TakeOver"/>.</param>
    public delegate void Answer(string? failure, Copy? theirs);

    private const string KeyCopy = "copy", KeyOwner = "owner", KeySeen = "seen", KeySent = "sent", KeyIs = "is",
        KeyHad = "had", KeyBefore = "before", KeyCount = "count";
    private const int LengthOfMark = 32, MostBefore = 100;
    /// <summary>The reason when the server is silent.</summary>
    public const string NoAnswer = "NoAnswer";

    /// <summary>Answers that belong to a document from before are of no use.</summary>
    private int life;
    /// <summary>How often the copy was written, as far as the last answer told.</summary>
    public int Count { get; private set; }

    /// <summary>Marks that belong to the identity; another player's count for nothing.</summary>
    private Json Marks
    {
        get
        {
            var marks = Records.ObjectAt(KeyCopy);
            if (marks[KeyOwner].AsText != Online.Identity)
            {
                marks.Clear();
                marks[KeyOwner] = Online.Identity;
            }
            return marks;
        }
    }

    private static string Hash(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)), 0, 8);

    /// <summary>
    /// Marks of all copies that the document here goes on from, the newest first, and of what was sent and has no answer. Earlier games
    /// kept only the last ones.
    /// </summary>
    private string[] Before
    {
        get => Marks.Has(KeyBefore) ? Split(Marks[KeyBefore].AsText)
            : [.. Marks[KeySent].Items.Select(static m => m.AsText).Reverse(), .. Split(Marks[KeySeen].AsText)];
        set => Marks[KeyBefore] = string.Join(' ', value);
    }

    private static string[] Split(string marks) => marks.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Of what goes on from both: the newest of each.</summary>
    private static string[] Together(string[] one, string[] other) =>
        [.. one.Index().Concat(other.Index()).OrderBy(static m => m.Index).Select(static m => m.Item).Distinct().Take(MostBefore)];

    /// <summary>Nothing has changed here since both were the same.</summary>
    public bool IsSameAsCopy
    {
        get { lock (gate) return Marks[KeyIs].AsText == Hash(Records[KeyDocument].AsText); }
    }

    /// <summary>What the player had when both were the same; empty if they never were.</summary>
    public string Had
    {
        get { lock (gate) return Marks[KeyHad].AsText; }
    }

    /// <summary>Both are the same, and the game has read what that means.</summary>
    public void NoteHad(string has) => Disk.Later(() => Change(() => Marks[KeyHad] = has));

    /// <summary>What is here counts: nothing was done there.</summary>
    public void Overwrite(Copy theirs, Answer answer) => Send(theirs.Mark, theirs.Before, answer);

    /// <summary>Sends what is new here, or answers with what is new there.</summary>
    public void Synchronise(Answer answer)
    {
        var (asked, started) = (Online.Identity, life);
        string seen;
        lock (gate) seen = Marks[KeySeen].AsText;
        Online.Ask("GET", "/progress?mark=" + seen, null, a =>
        {
            if (life != started) answer("Cancelled", null);
            else if (Online.SocialId.Length == 0) answer("SignedOut", null);
            else if (Online.Identity != asked) Synchronise(answer);
            else if (a.Status == 304 && IsSameAsCopy) answer(null, null);
            else if (a.Status is 304 or 404) Send(a.Status == 304 ? seen : "", [], answer);
            else if (a.Ok) Compare(a.Body, answer);
            else answer(Reason(a), null);
        });
    }

    private static string Reason(OnlineAnswer a) => a.Status == 0 ? NoAnswer : $"{a.Status} {a.Error}";

    private void Send(string seen, string[] before, Answer answer)
    {
        int started = life;
        var mark = "";
        Disk.Later(() =>
        {
            var document = "";
            bool kept = Change(() =>
            {
                document = Records[KeyDocument].AsText;
                before = Before = Together(Before, [.. Split(seen), .. before]);
                Note(mark = NewMark() + Records[KeyHas].AsText);
            });
            return kept ? document : null;
        }, document =>
        {
            if (life != started || document is null)
            {
                answer(document is null ? "NotKept" : "Cancelled", null);
                return;
            }
            var body = Json.NewObject();
            (body["document"], body["mark"], body["seen"], body[KeyBefore]) = (document, mark, seen, string.Join(' ', before));
            body["clock"] = (long)Math.Max(0, TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0);
            Online.Ask("PUT", "/progress", body, a =>
            {
                if (life != started) answer("Cancelled", null);
                else if (Online.SocialId.Length == 0) answer("SignedOut", null);
                else if (a.Status == 409) Compare(a.Body, answer);
                else if (a.Ok)
                {
                    Count = a.Body["count"].AsInt;
                    Disk.Later(() => Change(() => Agree(document, mark, a.Body["count"].AsInt)));
                    answer(null, null);
                }
                else answer(Reason(a), null);
            });
        });
    }

    private static string NewMark() => Guid.NewGuid().ToString("N");
    private static string HasOf(string mark) => mark.Length == 2 * LengthOfMark ? mark[LengthOfMark..] : "";

    private void Note(string mark) => Before = Together([mark], Before);

    private void Agree(string document, string mark, int count)
    {
        Note(mark);
        (Marks[KeySeen], Marks[KeyIs], Marks[KeyHad], Marks[KeyCount]) = (mark, Hash(document), HasOf(mark), count);
        Marks.Remove(KeySent);
    }

    private void Compare(Json record, Answer answer)
    {
        string mark = record["mark"].AsText, parted;
        var before = Split(record[KeyBefore].AsText);
        Count = record["count"].AsInt;
        bool ours;
        // Ours are also those that the disk hears of only now.
        lock (gate)
        {
            ours = Before.Contains(mark);
            parted = Parted(mark, before);
        }
        if (ours) Send(mark, before, answer);
        else if (Json.Parse(record["document"].AsText) is { IsObject: true })
            answer(null, new(record["document"].AsText, mark, before, Count, parted,
                record.Has("clock") ? record["clock"].AsDouble : null, Time.RealTime));
        else answer("NotAProgressDocument", null);
    }

    /// <summary>
    /// Copies by earlier games name no marks: they go on from what both had last. But whoever was written less often since, or has fewer
    /// kicks, is from before that.
    /// </summary>
    private string Parted(string mark, string[] before)
    {
        var last = Before.FirstOrDefault(before.Contains);
        if (last is not null && last != Marks[KeySeen].AsText) return HasOf(last);
        return last is null && (Count < Marks[KeyCount].AsInt || PlayerHas.HasFewerKicks(HasOf(mark), Records[KeyHas].AsText)) ? ""
            : Marks[KeyHad].AsText;
    }

    /// <summary>Document, clock and mark together, so that a kill leaves all or nothing.</summary>
    /// <param name="clock">This computer's own.</param>
    public bool TakeOver(Copy theirs, double clock) => Change(() =>
    {
        (Records[KeyDocument], Records[KeyHas], Records[KeyAheadBefore]) = (theirs.Document, theirs.Has, Records[KeyAhead].AsDouble);
        if (theirs.Clock is { } shows) Records[KeyAhead] = shows + Time.RealTime - theirs.At - clock;
        Before = Together(theirs.Before, Before);
        Agree(theirs.Document, theirs.Mark, theirs.Count);
    });

    /// <summary>
    /// The copy is written once more, with the marks of what was here: whoever goes on from that at another computer is not asked.
    /// </summary>
    public bool TellChoice() => Change(() => Marks.Remove(KeyIs));

    /// <summary>
    /// Leaves an empty document online, so that no other computer brings the old one back. Whatever is on its way there is given up.
    /// </summary>
    public void Empty(Action<string?> answer)
    {
        life++;
        var body = Json.NewObject();
        var mark = NewMark();
        body["mark"] = mark;
        Online.Ask("DELETE", "/progress", body, a =>
        {
            // The answer may be lost, but not the document here: it goes online again. Nobody notes the mark earlier, as a game that is
            // killed meanwhile would bring back what the player has given up.
            if (!a.Ok) Disk.Later(() => Change(() => Note(mark)));
            answer(a.Ok ? null : Reason(a));
        });
    }
}
