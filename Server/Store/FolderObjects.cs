namespace DuridaRuvir;

internal sealed class FolderObjects(string folder) : IObjects
{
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
        // A server that is killed here leaves no half object under its name.
        var beginning = path + ".part";
        await File.WriteAllBytesAsync(beginning, content);
        File.Move(beginning, path, overwrite: true);
    }

    public async Task<byte[]?> Get(string name) => File.Exists(PathOf(name)) ? await File.ReadAllBytesAsync(PathOf(name)) : null;

    public Task Delete(string name)
    {
        if (File.Exists(PathOf(name))) File.Delete(PathOf(name));
        return Task.CompletedTask;
    }
}
