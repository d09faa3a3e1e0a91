/*
 * Holds the two documents of the project against the code, so that a renamed class, member or
 * setting cannot linger in them. Regular expressions pull the names out of the text; those of the
 * map are looked up by reflection, those of the publisher's page as words in the source files.
 * Both tests first ask for more than 40 names, because a pattern that finds nothing would
 * otherwise pass.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using DuridaRuvir;

namespace Tests;

/// <summary>The map of the house is true: each file, class and member that it names is there.</summary>
public partial class HouseTests
{
    private const BindingFlags Any =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    private static readonly Type[] Types =
    [
        .. new[] { typeof(Host), typeof(Service), typeof(Globals), typeof(Nets), typeof(HouseTests) }
            .SelectMany(static t => t.Assembly.GetTypes()),
    ];

    [GeneratedRegex("`([^`]+)`")]
    private static partial Regex Code();

    /// <summary>Names with what is asked of them: Spot.Top. What stands between quotes is the reader's own, and so is X.</summary>
    [GeneratedRegex("""
        "[^"]*"|\bX\.[\w.]+|\be?[A-Z]\w+[\w.*]*
        """)]
    private static partial Regex Names();

    [Fact]
    public void The_map_names_only_what_is_there()
    {
        var house = House();
        var code = Code().Matches(File.ReadAllText(Path.Combine(house.FullName, "docs", "house.md")))
            .Select(static m => m.Groups[1].Value).Distinct().ToList();
        // Whatever exists as a path is settled. A file that is gone falls through to the names:
        // Foo.cs would need a type Foo with a member cs, and is reported.
        var names = code.Where(c => !Path.Exists(Path.Combine(house.FullName, c))).SelectMany(static c => Names().Matches(c))
            .Select(static m => m.Value).Where(static n => n[0] is not ('"' or 'X')).Distinct().ToList();
        Assert.True(names.Count > 40, $"Only {names.Count} names were found");
        Assert.Equal([], names.Where(static n => !IsThere(n)));
    }

    /// <summary>Settings of game and server: in a document that goes out, or read by name.</summary>
    [GeneratedRegex("""
        "(\w+)":|`(?:\w+\.)?([A-Z][A-Za-z0-9]+)`
        """)]
    private static partial Regex Settings();

    [Fact]
    public void The_publishers_page_names_only_settings_that_are_there()
    {
        var house = House().FullName;
        // Only one of the two groups takes part in a match and the other is empty, so joining them
        // gives the name.
        var names = Settings().Matches(File.ReadAllText(Path.Combine(house, "docs", "publisher.md")))
            .Select(static m => string.Concat(m.Groups.Values.Skip(1).Select(static g => g.Value))).ToHashSet();
        Assert.True(names.Count > 40, $"Only {names.Count} names were found");
        foreach (var room in (string[])["Content", "Server", "Framework", "Engine", "Game", "Desktop"])
            foreach (var file in Directory.EnumerateFiles(Path.Combine(house, room), "*", SearchOption.AllDirectories))
                if (Path.GetExtension(file) is ".cs" or ".json" && !Path.GetRelativePath(house, file).Contains("/obj/"))
                    names.ExceptWith(Words().Matches(File.ReadAllText(file)).Select(static m => m.Value));
        Assert.Empty(names);
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Words();

    /// <summary>
    /// Climbs from the folder of the running tests to the one with the solution. Outside of it the
    /// climb runs out of parents and throws.
    /// </summary>
    private static DirectoryInfo House()
    {
        var house = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(house.FullName, "Penalty.slnx"))) house = house.Parent!;
        return house;
    }

    [Fact]
    public void All_tests_stand_in_one_namespace() =>
        Assert.Equal([], typeof(HouseTests).Assembly.GetExportedTypes().Where(static t => t.Namespace != nameof(Tests)));

    /// <summary>
    /// A star asks for any type that begins so. Otherwise the first part has to be a type, with or
    /// without Attribute and whatever its type parameters, and the second a member of it. A single
    /// word may also be a member of any type. Parts after the second are not looked at.
    /// </summary>
    private static bool IsThere(string name)
    {
        if (name.EndsWith('*')) return Types.Any(t => t.Name.StartsWith(name[..^1], StringComparison.Ordinal));
        var parts = name.Split('.');
        var found = Types.Where(t => t.Name.Split('`')[0] == parts[0] || t.Name == parts[0] + "Attribute").ToArray();
        if (found.Length == 0) return parts.Length == 1 && Types.Any(t => t.GetMember(name, Any).Length > 0);
        return parts.Length == 1 || found.Any(t => t.GetMember(parts[1], Any).Length > 0);
    }
}
