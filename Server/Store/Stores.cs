namespace DuridaRuvir;

/// <summary>Where everything is kept: on this machine, or in stores that several servers share.</summary>
public static class Stores
{
    /// <param name="dynamoDB">Its address; empty for a file in the folder.</param>
    public static ITables Tables(string folder, string dynamoDB) =>
        dynamoDB.Length > 0 ? new DynamoTables(dynamoDB) : new SqliteTables(Path.Combine(folder, "server.db"));

    /// <param name="s3">Its address; empty for files in the folder.</param>
    public static IObjects Objects(string folder, string s3, string bucket) =>
        s3.Length > 0 ? new S3Objects(s3, bucket) : new FolderObjects(Path.Combine(folder, "objects"));
}
