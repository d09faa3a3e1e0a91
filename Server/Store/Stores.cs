namespace DuridaRuvir;

/// <summary>Where everything is kept: on this machine, or in stores that several servers share.</summary>
public static class Stores
{
    /// <param name="dynamoDB">Its address; empty for a file in the folder.</param>
    public static ITables Tables(string folder, string dynamoDB) =>
        dynamoDB.Length > 0 ? new DynamoTables(dynamoDB) : new SqliteTables(Path.Combine(Guarded(folder), "server.db"));

    /// <param name="s3">Its address; empty for files in the folder.</param>
    public static IObjects Objects(string folder, string s3, string bucket) =>
        s3.Length > 0 ? new S3Objects(s3, bucket) : new FolderObjects(Path.Combine(Guarded(folder), "objects"));

    /// <summary>What is in it is nobody's business but the operator's. A group that he gave rights to keeps them, for backups.</summary>
    private static string Guarded(string folder)
    {
        const UnixFileMode owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute,
            others = UnixFileMode.OtherRead | UnixFileMode.OtherWrite | UnixFileMode.OtherExecute;
        if (OperatingSystem.IsWindows()) return Directory.CreateDirectory(folder).FullName;
        Directory.CreateDirectory(folder, owner);
        try { File.SetUnixFileMode(folder, File.GetUnixFileMode(folder) & ~others); }
        catch (UnauthorizedAccessException) { /* whoever owns it has decided */ }
        return folder;
    }
}
