namespace DuridaRuvir;

/// <summary>Where everything is kept: on this machine, or in stores that several servers share.</summary>
public static class Stores
{
    private const string Database = "server.db";

    /// <param name="dynamoDB">Its address; empty for a file in the folder.</param>
    public static ITables Tables(string folder, string dynamoDB) =>
        dynamoDB.Length > 0 ? new DynamoTables(dynamoDB) : new SqliteTables(Guarded(folder, Database, isFolder: false));

    /// <summary>No server has been here yet.</summary>
    public static bool AreMissing(string folder, string dynamoDB) => dynamoDB.Length == 0 && !File.Exists(Path.Combine(folder, Database));

    /// <param name="s3">Its address; empty for files in the folder.</param>
    public static IObjects Objects(string folder, string s3, string bucket) =>
        s3.Length > 0 ? new S3Objects(s3, bucket) : new FolderObjects(Guarded(folder, "objects", isFolder: true));

    /// <summary>
    /// What is in it is nobody's business but the operator's. A group that he gave rights to keeps them, for backups. The folder around it
    /// may be anybody's; only a new one is the server's own.
    /// </summary>
    private static string Guarded(string folder, string name, bool isFolder)
    {
        const UnixFileMode file = UnixFileMode.UserRead | UnixFileMode.UserWrite, own = file | UnixFileMode.UserExecute,
            others = UnixFileMode.OtherRead | UnixFileMode.OtherWrite | UnixFileMode.OtherExecute;
        if (OperatingSystem.IsWindows()) return Path.Combine(Directory.CreateDirectory(folder).FullName, name);
        var path = Path.Combine(Directory.CreateDirectory(folder, own).FullName, name);
        if (isFolder) Directory.CreateDirectory(path, own);
        // Before SQLite makes it: that gives the files beside it the same rights.
        else if (!File.Exists(path))
            new FileStream(path, new FileStreamOptions
            {
                Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, Share = FileShare.ReadWrite, UnixCreateMode = file,
            }).Dispose();
        foreach (var p in (string[])[path, path + "-wal", path + "-shm"])
            try { if (Path.Exists(p)) File.SetUnixFileMode(p, File.GetUnixFileMode(p) & ~others); }
            catch (UnauthorizedAccessException) { /* whoever owns it has decided */ }
        return path;
    }
}
