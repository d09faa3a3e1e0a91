namespace DuridaRuvir;

/// <summary>A data folder for one measurement, gone when the program ends.</summary>
internal static class Scratch
{
    public static string Folder()
    {
        var folder = Directory.CreateTempSubdirectory("penalty-bench-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            Host.Stop(); // which still writes there
            Directory.Delete(folder, recursive: true);
        };
        return folder;
    }
}
