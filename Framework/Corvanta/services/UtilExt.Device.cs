namespace DuridaRuvir;

// Features that some machines do without, and whole text files.
public static partial class UtilExt
{
    /// <summary>
    /// Sets the flag from the feature's switch and its block list. An entry names a model, a system version, both ("model, version"), or
    /// begins with "CCs:", "AllExceptCCs:", "UptoRamMb:" or "UptoOSVer:".
    /// </summary>
    public static void SetBlockFlag(string blockKey, Json? jn, string devModel, string osVer, int ram, string locCC, ref bool enabledFlag)
    {
        enabledFlag = AppSettingsService.GetBoolVal(blockKey + "Enabled", true, true, jn);
        if (!enabledFlag || jn is null || jn[blockKey + "Block_Android"] is not { IsArray: true } list) return;
        var plain = new List<string>();
        foreach (var item in list.Items)
        {
            var entry = item.AsText.Trim();
            if (entry.Length == 0) continue;
            if (IsBlockedByRule(entry, osVer, ram, locCC))
            {
                enabledFlag = false;
                return;
            }
            plain.Add(entry);
        }
        if (Names(plain, devModel, osVer)) enabledFlag = false;
    }

    private static bool IsBlockedByRule(string entry, string osVer, int ram, string locCC)
    {
        var part = entry.Split(':');
        if (part.Length < 2) return false;
        switch (part[0])
        {
            case "CCs": return locCC.Length > 0 && part[1].Contains(locCC);
            case "AllExceptCCs": return locCC.Length > 0 && !part[1].Contains(locCC);
            case "UptoRamMb":
                Util.TryParseInt(part[1], out int megabytes);
                return ram > 0 && megabytes >= ram;
            case "UptoOSVer": return Util.VersionStrToNum(osVer) is > 0 and var own && Util.VersionStrToNum(part[1]) >= own;
            default: return false;
        }
    }

    private static bool Names(List<string> entries, string devModel, string osVer) =>
        entries.Contains(osVer) || entries.Contains(devModel) || entries.Contains(devModel + ", " + osVer);

    /// <summary>Switches a feature that is off on again for the machines of its list.</summary>
    public static void EnableForOnly(string enableOnlyKey, Json? jn, string devModel, string osVer, int ram, ref bool enabledFlag)
    {
        if (enabledFlag || jn is null || jn[enableOnlyKey + "EnableOnly_Android"] is not { IsArray: true } list) return;
        enabledFlag = Names([.. list.Items.Select(static i => i.AsText.Trim()).Where(static t => t.Length > 0)], devModel, osVer);
    }

    // ---- failures are reported and answered, never raised

    /// <summary>The old content stays until the new one is whole.</summary>
    public static bool FileWriteAllText(string path, string str)
    {
        try
        {
            File.WriteAllText(path + ".new", str);
            File.Move(path + ".new", path, overwrite: true);
            return true;
        }
        catch (Exception e)
        {
            GA_LogException(e, false);
            return false;
        }
    }

    /// <summary>"" for a file that does not exist.</summary>
    public static string FileReadAllText(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllText(path) : "";
        }
        catch (Exception e)
        {
            GA_LogException(e, false);
            return "";
        }
    }

    /// <summary>False for a file that does not exist.</summary>
    public static bool FileDelete(string path)
    {
        try
        {
            if (!File.Exists(path)) return false;
            File.Delete(path);
            return true;
        }
        catch (Exception e)
        {
            GA_LogException(e, false);
            return false;
        }
    }
}
