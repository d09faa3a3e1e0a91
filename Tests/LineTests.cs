/*
 * Walks all folders of the project except bin, obj and those that begin with a dot, and reports
 * each C# line above the limit as path and line number.
 */
namespace Tests;

public class LineTests
{
    private const int Longest = 139;

    /// <summary>Longer ones cannot be read beside another file. Texts between triple quotes are data and keep their lines.</summary>
    [Fact]
    public void Lines_of_code_end_before_140_characters()
    {
        var house = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(house.FullName, "Penalty.slnx"))) house = house.Parent!;
        var files = Code(house).ToArray();
        Assert.True(files.Length > 400, $"Only {files.Length} files were found");
        Assert.Empty(files.SelectMany(f => TooLong(f).Select(line => $"{Path.GetRelativePath(house.FullName, f.FullName)}:{line}")));
    }

    private static IEnumerable<FileInfo> Code(DirectoryInfo room) => room.EnumerateFiles("*.cs")
        .Concat(room.EnumerateDirectories().Where(static r => r.Name is not ("bin" or "obj") && r.Name[0] != '.').SelectMany(Code));

    /// <summary>
    /// A line with triple quotes is itself exempt. An odd number of them opens or closes a text,
    /// while two on one line cancel out; the switch comes after the check, so it counts from the
    /// next line on.
    /// </summary>
    private static IEnumerable<int> TooLong(FileInfo file)
    {
        bool inText = false;
        int number = 0;
        foreach (var line in File.ReadLines(file.FullName))
        {
            number++;
            int quotes = line.Split("\"\"\"").Length - 1;
            if (line.Length > Longest && !inText && quotes == 0) yield return number;
            inText ^= quotes % 2 == 1;
        }
    }
}
