/*
 * Adapts a settings document to the device it runs on. ApplyOverrides goes through the "Overrides"
 * list in order, Holds tests each entry's condition against the device, and Replace writes the new
 * values of those that match, so a later match wins over an earlier one. The document is changed
 * in place, which is why this runs before it becomes current.
 */
namespace DuridaRuvir;

// One document serves every machine: weak or unusual ones get other values through its "Overrides".
public sealed partial class AppSettingsService
{
    private static void ApplyOverrides(Json jnAppSettings)
    {
        var list = jnAppSettings["Overrides"];
        if (list.Count == 0) return;
        try
        {
            foreach (var entry in Array(list))
            {
                var condition = entry["Condition"].AsText;
                if (!Holds(condition)) continue;
                foreach (var change in Array(entry["kvp"])) Replace(jnAppSettings, change["key"].AsText, change["newVal"]);
            }
        }
        catch (Exception e)
        {
            // A malformed entry ends the walk: changes made before it stay, entries after it are
            // skipped, and the document is still used.
            UtilExt.GA_LogException(e, false);
        }

        static IReadOnlyList<Json> Array(Json node) =>
            node.IsArray ? node.Items : throw new FormatException("Overrides: a list was expected");
    }

    /// <summary>
    /// A condition reads quantity:comparator:operand. "RAM:&lt;:3000" holds on a device with 2048
    /// megabytes, since 2048 &lt; 3000. Fewer than three fields throw, and further ones are
    /// ignored.
    /// </summary>
    private static bool Holds(string condition)
    {
        var field = condition.Split(':');
        if (field.Length < 3) throw new FormatException("Overrides: not a condition: " + condition);
        var (quantity, comparator, operand) = (field[0], field[1], field[2]);
        var device = Platform.Device;
        double? number = quantity switch
        {
            "RAM" => device.MemoryMegabytes,
            "GPURAM" => device.GraphicsMemoryMegabytes,
            "GPUTexMax" => device.MaxTextureSize,
            "CPUCount" => device.ProcessorCount,
            "CPUFreq" => device.ProcessorMegahertz,
            "ScreenDPI" => device.DotsPerInch,
            "ScreenRefRate" => device.RefreshRate,
            "ScreenPixels" => Screen.Width * Screen.Height,
            _ => null,
        };
        if (number is { } value)
        {
            // A quantity of 0 matches nothing, so "CPUFreq:<:1000" does not hold on a device that
            // gives 0.
            if (value == 0) return Unknown("comparator");
            int limit = Util.ParseInt(operand);
            return comparator switch { ">" => value > limit, "<" => value < limit, "=" => value == limit, _ => Unknown("comparator") };
        }
        // Each test gets one item of the comma-separated operand. In the paired forms the part
        // after the bar may be left out, and the model alone then decides; the RAM limit includes
        // its own value.
        Func<string, bool>? matches = quantity switch
        {
            "GPU" => device.GraphicsName.Contains,
            "GPUAPI" => device.GraphicsVersion.Contains,
            "Model|OS" => item => Part(item, 0) is var model && device.Model.Contains(model)
                && (Part(item, 1) is not { Length: > 0 } os || device.OperatingSystem.Contains(os)),
            "Model|UptoRAM" => item => !string.IsNullOrWhiteSpace(Part(item, 0)) && device.Model.Contains(Part(item, 0))
                && (Part(item, 1) is not { Length: > 0 } megabytes || device.MemoryMegabytes <= Util.ParseInt(megabytes)),
            _ => null,
        };
        if (matches is null) return Unknown("");
        return comparator == "ContainsAny" ? operand.Split(',').Any(matches) : Unknown("comparator");

        static string Part(string item, int i) => item.Split('|') is var p && i < p.Length ? p[i] : "";

        // Reports the condition and counts it as not met, so the walk goes on with the next entry.
        bool Unknown(string what)
        {
            UtilExt.GA_LogException("ApplyOverrides unrecognized condition" + (what.Length > 0 ? " " + what : "") + ": "
                + condition, false);
            return false;
        }
    }

    private static void Replace(Json doc, string key, Json newVal)
    {
        var path = key.Split('.');
        foreach (var piece in path[..^1])
        {
            // For "a.b.c" this makes sure a and a.b are objects before c is written. A plain value
            // in the way is replaced by an empty object and lost.
            if (!doc[piece].IsObject) doc[piece] = Json.NewObject();
            doc = doc[piece];
        }
        doc[path[^1]] = newVal;
    }
}
