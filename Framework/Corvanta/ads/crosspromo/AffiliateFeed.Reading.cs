/*
 * Turns the text of a feed into cards without holding up the main thread. ProcessRSSXML ends any
 * older parse and starts a thread that runs Parse, which picks a reader by the name of the feed
 * set and lets ReadEntries collect what it returns. Take then gets the result through MainThread
 * and either installs the cards or drops the kept text and schedules another try. Two fields tie
 * the threads together: stopsParsing asks the loop to end, and xmlParseThread tells whether a
 * result is still wanted.
 */
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace DuridaRuvir;

// The document becomes a new list of cards on a thread of its own, and that is handed over whole.
public sealed partial class AffiliateFeed
{
    /// <summary>
    /// An empty Error means the document was read, even if Units is empty too.
    /// </summary>
    public sealed record Parsed(List<AffiliateAdUnit> Units, string Error);

    private Thread? xmlParseThread;
    /// <summary>
    /// Written by the thread that stops the parse and read by the one that parses, hence volatile.
    /// </summary>
    private volatile bool stopsParsing;

    /// <param name="keeps">It is new and from outside: it is kept once it was read.</param>
    private void ProcessRSSXML(string text, bool keeps)
    {
        // The old thread must have ended before the flag is lowered again, or its loop would miss
        // the request and run on.
        StopParsing();
        stopsParsing = false;
        feedStatus = eFeedLoadStatus.parsing;
        var language = Localization.GetCurrLanguageISO2();
        // Continuations are kept off the parsing thread, so it can end right after SetResult and
        // Join does not wait for them.
        var parsed = new TaskCompletionSource<Parsed>(TaskCreationOptions.RunContinuationsAsynchronously);
        var thread = xmlParseThread = new Thread(() => parsed.SetResult(Parse(text, language)))
        {
            Name = "AffiliateFeedThread.xmlParse", IsBackground = true, Priority = ThreadPriority.BelowNormal
        };
        thread.Start();
        MainThread.Once(parsed.Task, result =>
        {
            // A result that was already on its way when StopParsing ran, or when a newer parse
            // began, finds another thread in the field and is dropped.
            if (thread == xmlParseThread) Take(result, text, keeps);
        });
    }

    private void StopParsing()
    {
        stopsParsing = true;
        // Blocks the caller until the thread is done. The flag is looked at between items, so an
        // item in progress, or the loading of the document, is finished first.
        xmlParseThread?.Join();
        xmlParseThread = null;
    }

    private void Take(Parsed parsed, string text, bool keeps)
    {
        xmlParseThread = null;
        if (parsed.Error.Length > 0)
        {
            UtilExt.GA_LogException("AffiliateFeed parsing failed: " + parsed.Error);
            // Otherwise the next start could read the same broken text from the preferences again.
            ClearCachedXML();
            TryLater(eFeedLoadStatus.parsingFailed);
            return;
        }
        if (keeps) CacheXML(text);
        adUnits = parsed.Units;
        adUnits.ForEach(static u => u.ReadImpressionCount());
        (feedStatus, HasAnswered) = (eFeedLoadStatus.success, true);
        if (adUnits.Count == 0)
            UtilExt.GA_LogEvent("AffiliateFeed", "ZeroUnits", Util.Format("{0}. URL: {1}", GetFullName(), rssURL),
                fullName: "AffiliateFeedZeroUnits", evCode: "AfFZ");
    }

    /// <summary>On any thread. Whatever the text is, this returns.</summary>
    public Parsed Parse(string text, string language)
    {
        // An exception that left the thread would end the process, and the task would never get
        // its result.
        try
        {
            const string mark = "%%escpedAmp%%";
            // A bare ampersand is not valid XML. Those already escaped are hidden behind the mark,
            // the rest are escaped, then the mark is turned back, so none is escaped twice.
            text = text.Replace("&amp;", mark).Replace("&", "&amp;").Replace(mark, "&amp;").TrimStart('\uFEFF');
            // A definition inside the document could make a small one endless, or read files.
            using var reader = XmlReader.Create(new StringReader(text), new XmlReaderSettings
            {
                DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null
            });
            var items = XDocument.Load(reader).Elements("rss").Elements("channel").Elements("item");
            // Stop joins this thread before it sets feedSet to null, so the set is still there. A
            // set with any other name yields no cards and no error.
            var set = feedSet!.GetName();
            EntryReader? read = set == "Amazon" ? ReadAmazonEntry
                : set == "Custom" ? (XElement item, ref string id) => ReadCustomEntry(item, language, ref id) : null;
            return new(read is null ? [] : ReadEntries(items, read), "");
        }
        catch (Exception e) { return new([], e.Message); }
    }

    /// <summary>
    /// A reader returns null to pass over an item and throws when the item is broken. The id goes
    /// by ref so that the log can name the item even after a throw.
    /// </summary>
    private delegate AffiliateAdUnit? EntryReader(XElement item, ref string id);

    private List<AffiliateAdUnit> ReadEntries(IEnumerable<XElement> items, EntryReader read)
    {
        var units = new List<AffiliateAdUnit>(16);
        foreach (var item in items)
        {
            if (stopsParsing) break;
            var id = "";
            // Caught for each item, so that a broken one costs only itself.
            try
            {
                if (read(item, ref id) is { } unit) units.Add(unit);
            }
            catch (Exception e)
            {
                UtilExt.GA_LogException(Util.Format("AffiliateFeed failed parsing item: {0}.{1}, err:{2}", GetFullName(), id, e.Message));
            }
        }
        return units;
    }

    private static string TextOf(XElement item, string child) => item.Element(child)?.Value.Trim() ?? "";

    // ---- the game's own form

    private AffiliateAdUnit? ReadCustomEntry(XElement item, string language, ref string id)
    {
        XElement? own = null;
        // For "de" the item needs an element languages/de, or the card is left out; for "en" or no
        // language its plain fields are used.
        if (language is not ("" or "en") && (own = item.Element("languages")?.Element(language)) is null)
            return null;
        id = Needed("id");
        // Also the default for week and month: with an impTotal of 10 and nothing else, the limits
        // are 1 a day and 10 for week, month and total.
        int total = Number("impTotal", 3);
        return new AffiliateAdUnit
        {
            id = id, name = Needed("title"), description = Needed("description"), cta = Needed("cta"), imageURL = Needed("icon"),
            coverURL = Needed("cover"), link = Needed("link").Replace("&amp;", "&").Replace("%26", "&"), feed = this,
            placement = TextOf(item, "placement"),
            maxImpPerDay = Number("impPerDay", 1), maxImpPerWeek = Number("impPerWeek", total),
            maxImpPerMonth = Number("impPerMonth", total), maxImpTotal = total,
            mustShowCover = Flag("mustShowCover"), interstitialOnly = Flag("interstitialOnly"),
            commodities = TextOf(item, "commodities"), filters = TextOf(item, "filters"), ctaParams = TextOf(item, "ctaParams")
        };

        string Needed(string child) =>
            (own?.Element(child) ?? item.Element(child) ?? throw new FormatException("no " + child)).Value.Trim();
        // A missing number takes the default, but one that is present and unreadable becomes 0.
        int Number(string child, int missing) => item.Element(child) is not { } e ? missing
            : int.TryParse(e.Value, CultureInfo.InvariantCulture, out int number) ? number : 0;
        bool Flag(string child) => bool.TryParse(TextOf(item, child), out bool set) && set;
    }

    // ---- a shop's: the fields stand in a description made for people

    [GeneratedRegex("[^.0-9]")]
    private static partial Regex NoDigit();

    private AffiliateAdUnit? ReadAmazonEntry(XElement item, ref string id)
    {
        var set = feedSet!;
        var text = TextOf(item, "description");
        if (!set.GetFSEEB("price_ns").A.Any(text.Contains)) return null;
        var summary = text.Replace("&#8377", "");
        if (IsItemFilteredOut(summary)) return null;
        // The part after the last underscore: "a_b_123" gives "123".
        id = TextOf(item, "guid").Split('_')[^1];
        int at = 0;
        var title = Cut("name");
        Util.TryParseFloat(Util.StripAllHtmlTags(Cut("priceStriked", bNoExceptions: true), "").Split(' ')[^1], out float struck);
        // With a struck price, the search for the real one begins one past the position left in at
        // by the cut before; so the order of these two cuts matters.
        var cta = Util.StripAllHtmlTags(struck != 0 ? Cut("price", at + 1) : Cut("price_ns"), "");
        // Keeps digits and dots of the last word: "Rs 1,299.00" gives "1299.00".
        var digits = NoDigit().Replace(cta.Split(' ')[^1], "");
        if (!Util.TryParseFloat(digits, out float price) || price == 0)
            throw new FormatException("ReadAmazonEntries: invalid price. str:" + digits);
        var image = Cut("imageURL");
        if (set.GetImgURLReplace().Split(',') is [{ Length: > 0 } old, var replacement]) image = image.Replace(old, replacement);
        var description = Util.StripAllHtmlTags(summary, "\n").Replace("\n\n", "\n").Replace('\n', ' ').Replace("\u00A0", "");
        // Struck 20 and price 15 give 5 * 100 / 20, so 25% OFF. Fractions are dropped, and a
        // result below 1 adds no label.
        if (struck != 0 && (int)((struck - price) * 100 / struck) is > 0 and var off)
            description = Util.FormatUI("{0}{1:#}% OFF{2} {3}", lblClrTag, off, lblClrEndTag, description);
        return new AffiliateAdUnit
        {
            id = id, name = title, description = description, cta = cta, imageURL = image,
            link = TextOf(item, "link") + set.GetLinkAppend(), feed = this, placement = set.GetPlacement(),
            maxImpPerDay = 1, maxImpPerWeek = 3, maxImpPerMonth = 3, maxImpTotal = 3
        };

        string Cut(string field, int from = 0, bool bNoExceptions = false)
        {
            var (a, skip, b) = set.GetFSEEB(field);
            return Util.FindSubStringEnclosedBy(text, a, skip, b, ref at, bNoExceptions, Math.Min(from, text.Length));
        }
    }

    /// <summary>
    /// The summary is lowered but the expressions are not, so they have to be written in lower
    /// case.
    /// </summary>
    private bool IsItemFilteredOut(string summary) => filterExpressions.Any(summary.ToLowerInvariant().Contains);
}
