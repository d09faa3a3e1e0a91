namespace DuridaRuvir;

internal sealed class FolderObjects(string folder) : IObjects
{
    private const string Half = ".part";

    private string PathOf(string name)
    {
        var path = Path.GetFullPath(Path.Combine(folder, name));
        return path.StartsWith(Path.GetFullPath(folder) + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path : throw new ArgumentException($"'{name}' is not below the folder");
    }

    public async Task Put(string name, byte[] content)
    {
        var path = PathOf(name);
        var half = Create(path + Half);
        try
        {
            // A server that is killed here leaves no half object under its name.
            await using (half) await half.WriteAsync(content);
            File.Move(path + Half, path, overwrite: true);
        }
        catch (IOException)
        {
            File.Delete(path + Half);
            throw;
        }
    }

    /// <summary>Whoever deletes the last file of a folder takes the folder along, and may do so at any moment of this.</summary>
    private static FileStream Create(string path)
    {
        for (int tries = 1; ; tries++)
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                return new(path, FileMode.Create, FileAccess.Write, FileShare.None, 0, FileOptions.Asynchronous);
            }
            catch (IOException) when (tries < 20) { /* once more */ }
    }

    public async Task<byte[]?> Get(string name) => File.Exists(PathOf(name)) ? await File.ReadAllBytesAsync(PathOf(name)) : null;

    public Task Delete(string name)
    {
        var path = PathOf(name);
        try
        {
            File.Delete(path);
            File.Delete(path + Half);
            // A folder within another is that of one player: nothing of a name stays behind.
            if (name.Count(static c => c == '/') > 1) Directory.Delete(Path.GetDirectoryName(path)!);
        }
        catch (IOException) when (!File.Exists(path)) { /* there is more in the folder, or it is gone too */ }
        return Task.CompletedTask;
    }
}
