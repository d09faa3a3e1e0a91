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
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        try
        {
            // A server that is killed here leaves no half object under its name.
            await File.WriteAllBytesAsync(path + Half, content);
            File.Move(path + Half, path, overwrite: true);
        }
        catch (IOException)
        {
            File.Delete(path + Half);
            throw;
        }
    }

    public async Task<byte[]?> Get(string name) => File.Exists(PathOf(name)) ? await File.ReadAllBytesAsync(PathOf(name)) : null;

    public Task Delete(string name)
    {
        var path = PathOf(name);
        if (!Directory.Exists(Path.GetDirectoryName(path))) return Task.CompletedTask;
        File.Delete(path);
        File.Delete(path + Half);
        return Task.CompletedTask;
    }
}
