/*
 * Checks how Devanagari text is turned into the letter order and code points of an older font,
 * first by calling the converter directly and then through a whole language. The converter has two
 * modes: unshifted output lies among Latin characters, shifted output in a block of its own. The
 * language test needs its font entry in the configuration before the language is chosen.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Devanagari for fonts in the encoding before Unicode.</summary>
public class OldLettersTests
{
    [Theory]
    [InlineData("कि", "fd")]
    [InlineData("करम", "dje")]
    [InlineData("कर्म", "deZ")]
    [InlineData("हिंदी", "fganh")]
    [InlineData("स्कि", "fLd")]
    [InlineData("धर्मा", "/kekZ")]
    [InlineData("मर्त्य", "eR;Z")]
    [InlineData("र्म कर्म", "eZ deZ")]
    [InlineData("'क' \"ख\"", "^d* ß[kÞ")]
    [InlineData("१२ क्ष", "ƒ„ {k")]
    public void Signs_stand_where_they_are_seen(string text, string old) =>
        Assert.Equal(old, UnicodeToKrutidev.UnicodeToKrutiDev(text, shifted: false));

    [Fact]
    public void Shifted_letters_keep_out_of_the_way_of_latin_ones()
    {
        // Shifted codes lie 0x0A6C above the unshifted ones: f is 0x66 and becomes 0x0AD2, d is
        // 0x64 and becomes 0x0AD0. So "Turbo" can stand beside them unchanged.
        Assert.Equal("\u0AD2\u0AD0", UnicodeToKrutidev.UnicodeToKrutiDev("कि", shifted: true));
        Assert.Equal("\u0AD0\u0AD1\u0AC6 Turbo", UnicodeToKrutidev.UnicodeToKrutiDev("कर्म Turbo", shifted: true));
        // The sign i moves in front of its consonant, so alone it has no place and is refused.
        Assert.Throws<FormatException>(static () => UnicodeToKrutidev.UnicodeToKrutiDev("ि", shifted: false));
    }

    /// <summary>File, the settings' own texts and what others write; not places to fill, colours, or names of templates.</summary>
    [Fact]
    public void A_language_with_an_old_font_gets_all_its_words_in_it() => Fresh.Run(static () =>
    {
        WordsTests.Languages(("Old", "a #=# कि {0} [ffcc00]कि[-]\nprefab_a #=# कि\nb #=# x"));
        _ = Localization.instance;
        Localization.Config!.configs.Add(new LocalizationConfigData { fileName = "Old", fontReplacement = "Some old font" });
        Localization.instance.currentLanguage = "Old";
        Player.ArrivesAndIsReady();
        Player.GetsSettings("""{"Localization":{"strings":[{"key":"b","English":"","Old":"कि"}]}}""");
        Assert.Equal(("\u0AD2\u0AD0 {0} [ffcc00]\u0AD2\u0AD0[-]", "कि", "\u0AD2\u0AD0", "\u0AD2\u0AD0", "Some old font"),
            (Loc("a"), Loc("prefab_a"), Loc("b"), UtilExt.LocAjustForLiveText("कि"), Lettering.Current.Font));
        // Back in English the same call has to return its text untouched.
        Localization.instance.currentLanguage = "English";
        Assert.Equal(("कि", ""), (UtilExt.LocAjustForLiveText("कि"), Lettering.Current.Font));
    });
}
