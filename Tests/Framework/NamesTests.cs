/*
 * Types names in several scripts and emoji into a real field, a label and a list, and compares the
 * text the atlas saw drawn with the order expected on screen. The tests share the static
 * TextTools.Atlas: the first gives it a Seen buffer, which the local Drawn clears, fills through
 * one change and some frame steps, and reads back. The second test needs no buffer, only the size
 * that a label picks for itself. Both run inside Fresh.Run.
 */
using System.Globalization;
using DuridaRuvir;
using static Tests.UIFixture;

namespace Tests;

/// <summary>Names as players of all countries type them, in every place that shows one.</summary>
public class NamesTests
{
    /// <summary>What is typed, how it stands there from the left, and what one press of Backspace leaves.</summary>
    private static readonly (string Typed, string Seen, string Left)[] Names =
    [
        ("Aino 😀", "Aino 😀", "Aino "),
        ("👨‍👩‍👧", "👨‍👩‍👧", ""),
        ("Zoe\u0308", "Zoe\u0308", "Zo"),
        ("[000000]Max[-]", "[000000]Max[-]", "[000000]Max[-"),
        ("שלום", "םולש", "שלו"),
        ("שלום Max 12", "Max 12 םולש", "שלום Max 1"),
        ("דן 3-1 (a)", "(a) 3-1 ןד", "דן 3-1 (a"),
        ("Max דן", "Max ןד", "Max ד"),
    ];

    [Theory]
    [InlineData("en-US")]
    [InlineData("tr-TR")]
    public void A_name_stands_as_typed_in_field_label_and_list(string machine) => Fresh.Run(() =>
    {
        // The culture is ambient to the thread, so it is kept here and put back in the finally
        // block even when an assertion fails.
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo(machine);
        try
        {
            TextTools.Atlas = new Atlas { Seen = new() };
            var menu = Canvas("Menu");
            var field = menu.Field("Name");
            field.Node.At(-300, 300);
            var label = menu.Add("Label").Add<Label>();
            var list = menu.List<string>(300, 200, 50, static row =>
            {
                var words = row.Add("Name").Add<Label>();
                return (name, _) => words.Text = Label.AsTyped(name);
            });
            Fresh.Steps(20);
            // The click has to come before any typing: the pushed text and the Backspace name no
            // field, and they are expected to land in this one.
            field.Node.GetBelow<Button>()!.Click();
            foreach (var (typed, seen, left) in Names)
            {
                field.Text = "";
                Fresh.Steps();
                // The text goes in as an input event, so the typing path is tested and not just
                // the setter. Seen holds the order on screen, while field.Text keeps the order
                // typed.
                Assert.Equal(seen, Drawn(() => Input.Push(new InputEvent(InputKind.Text, Key.None, default, 0, Text: typed))));
                Assert.Equal(typed, field.Text);
                // One press takes a whole visible character: both UTF-16 units of the smiley, the
                // joined family at once, or the e together with its combining dots.
                Press(Key.Backspace);
                Assert.Equal(left, field.Text);
                Assert.Equal(seen, Drawn(() => label.Text = Label.AsTyped(typed)));
                Assert.Equal(seen, Drawn(() => list.Show([typed])));
            }

            // The longest ends with a whole smiley, and in dots where there is no room for it: at the left if it reads from there.
            field.Text = "";
            Assert.EndsWith("…", Drawn(() => Input.Push(new InputEvent(InputKind.Text, Key.None, default, 0, Text: "W" + string.Concat(Enumerable.Repeat("😀", 80))))));
            // The W and 49 smileys of two units each make 99; a fiftieth would make 101, so the
            // text is cut between smileys and not through one.
            Assert.Equal(99, field.Text.Length);
            Assert.Matches("^….*בא$", Drawn(() => field.Text = string.Concat(Enumerable.Repeat("אב", 45))));

            // The game speaks English on this machine: so do its capitals.
            TextTools.Language = CultureInfo.CurrentCulture;
            Assert.Equal("English", Localization.instance.currentLanguage);
            Fresh.Steps();
            // Turkish rules would turn the i of Strike into a dotted capital, so on the tr-TR
            // machine this holds only if capitals follow English.
            Assert.Equal("STRIKE", Drawn(() => (label.Caps, label.Text) = (true, "Strike")));
        }
        finally { CultureInfo.CurrentCulture = before; }

        // Works only while the atlas has a Seen buffer. Clearing comes first, so the result holds
        // nothing from earlier changes.
        static string Drawn(Action change)
        {
            var seen = ((Atlas)TextTools.Atlas!).Seen!;
            seen.Clear();
            change();
            Fresh.Steps();
            return seen.ToString();
        }
    });

    [Fact]
    public void Thousands_of_names_that_shrink_to_fit_share_a_few_sizes() => Fresh.Run(() =>
    {
        TextTools.Atlas = new Atlas();
        var label = Canvas("Menu").Add("Name").Add<Label>(static l => (l.Size, l.Overflow, l.Width, l.MaxLines) = (20, Overflow.Fit, 150, 1));
        var sizes = new HashSet<float>();
        for (int i = 1; i < 40; i++)
        {
            // Both the length, 1 to 39 letters, and the width, about 150.1 to 155.6, change in
            // each round, so sizes fitted exactly would differ for nearly every long name.
            label.Text = new string('W', i);
            label.Width = 150 + i / 7f;
            sizes.Add(label.ShownSize);
        }
        // Fewer than 3 would mean that hardly anything shrank, more than 13 that sizes are not
        // shared.
        Assert.InRange(sizes.Count, 3, 13);
    });
}
