using System.Text.RegularExpressions;
using DuridaRuvir;

namespace Tests;

/// <summary>What no test happens to ask of the settings document is there all the same.</summary>
public partial class SettingsKeysTests
{
    /// <summary>A key written out as the argument of a getter, or of a method's own short name for one.</summary>
    [GeneratedRegex(
        """\b(?:JsonArrTo\w+\(\w+, |(?:Get\w+Val(?:_PS)?|GetJson(?:Node|Arr)|Setting|Int|Float|Bool)\()"([\w%]+(?:\.[\w%]+)*)"[,)]""")]
    private static partial Regex Asked();

    [Fact]
    public void Every_key_that_the_code_names_stands_in_the_shipped_document() => Fresh.Run(() =>
    {
        var keys = SettingsWatch.ShippedKeys();
        int found = 0;
        var missing = new SortedSet<string>();
        foreach (var file in WordsLintTests.Sources())
            foreach (System.Text.RegularExpressions.Match m in Asked().Matches(File.ReadAllText(file)))
            {
                found++;
                // A key may count from a node of its own: then some path ends with it.
                var key = m.Groups[1].Value;
                if (!keys.Contains(key) && !keys.Any(k => k.EndsWith("." + key))) missing.Add($"{key}   ({Path.GetFileName(file)})");
            }
        Assert.True(found > 90, $"Only {found} keys found: is there a new way to ask for them?");
        Assert.True(missing.Count == 0, "Not in AppSettings.json, nor in AppSettings.cricket.json:\n" + string.Join("\n", missing));
    });

    [Fact]
    public void Rows_of_a_list_have_the_same_keys() => Fresh.Run(() =>
    {
        void Check(Json node, string path)
        {
            for (int i = 0; i < node.Count; i++) Check(node.Items[i], node.IsObject ? path + "." + node.Keys[i] : path);
            if (!node.IsArray || !node[0].IsObject) return;
            Assert.All(node.Items, row => Assert.True(row.Keys.SequenceEqual(node[0].Keys), $"{path}: {row}"));
        }
        Check(Json.Parse(Resources.Text("Text/AppSettings"))!, "AppSettings");
    });

    [Fact]
    public void A_key_with_a_wrong_letter_fails_the_test_that_asks_for_it()
    {
        var e = Assert.ThrowsAny<Exception>(() => Fresh.Run(() =>
        {
            Services.Start();
            Assert.Equal(7, AppSettingsService.GetIntVal("Energy.RefilPercent", 7));
        }));
        Assert.Contains("Energy.RefilPercent", e.Message);
    }
}
