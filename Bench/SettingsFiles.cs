/*
 * Packs a JSON file of settings into the folder layout that running games fetch from, and unpacks
 * such files for reading. Run checks its arguments and the JSON, then leaves the writing to Write,
 * which other code can call too. Both commands return 0 when done, 1 when the file is no good and
 * 2 when arguments are missing.
 */
using System.Text;

namespace DuridaRuvir;

/// <summary>What a running game fetches as its newer numbers.</summary>
public static class SettingsFiles
{
    [Bench("settings", "'settings new.json web' puts the numbers of new.json into the folder web, for running games to fetch; "
        + "'settings new.json web 1.0.0' for those of another version")]
    private static int Run(string[] args)
    {
        if (args is not [var file, var folder, ..])
        {
            Console.WriteLine("Which file, and into which folder? settings new.json web");
            return 2;
        }
        // Without a third argument the numbers are for the version of this very build.
        var version = args.Length > 2 ? args[2] : Platform.Version;
        if (!File.Exists(file) || Json.Parse(File.ReadAllText(file)) is not { IsObject: true } numbers)
        {
            Console.WriteLine($"{file} is no JSON object.");
            return 1;
        }
        Console.WriteLine($"Games of version {version} find them in {Write(numbers, folder, version)}");
        return 0;
    }

    [Bench("unpack", "'unpack FILE' shows an AppSettings.json.gz, or the report of a hang that the server keeps in objects/ANRDumps")]
    private static int Unpack(string[] args)
    {
        if (args is not [{ Length: > 0 } file, ..])
        {
            Console.WriteLine("Which file? unpack AppSettings.json.gz");
            return 2;
        }
        // Both kinds of expected failure print a message and fall through to the 1 at the end;
        // other exceptions pass on to the caller.
        try
        {
            Console.WriteLine(UtilCompression.DecompressBytesToStringUTF8(File.ReadAllBytes(file)));
            return 0;
        }
        catch (InvalidDataException)
        {
            Console.WriteLine($"{file} is not packed as the game does it.");
        }
        catch (Exception e) when (SafeFile.IsRefusal(e))
        {
            Console.WriteLine(e.Message);
        }
        return 1;
    }

    /// <returns>The folder of that version.</returns>
    public static string Write(Json numbers, string folder, string version)
    {
        // Changes the caller's object, replacing a build_version it may hold. It has to come
        // before the text is made, or the file would lack it.
        numbers["build_version"] = version;
        var document = Encoding.UTF8.GetBytes(numbers.ToString());
        // The path is folder, then store name, then version, so versions lie side by side; folders
        // that are missing are created.
        var own = Directory.CreateDirectory(Path.Combine(folder, Util.GetStoreName(), version)).FullName;
        // A game that sees something new takes what is there, so the small file comes last.
        File.WriteAllBytes(Path.Combine(own, "AppSettings.json.gz"), UtilCompression.CompressBytes(document));
        // The size is that of the JSON before packing, in UTF-8 bytes, not that of the .gz file.
        // The time is in UTC.
        File.WriteAllText(Path.Combine(own, "AppSettings.jmeta"),
            $$"""{"time":"{{Util.ToString(DateTime.UtcNow, "yyyy-MM-dd HH:mm:ss")}}","size":"{{document.Length}}"}""");
        return own;
    }
}
