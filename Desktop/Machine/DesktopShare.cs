using System.Buffers.Binary;

namespace DuridaRuvir;

/// <summary>
/// Whatever is shared on a desktop waits in the clipboard, and its picture lies in a folder as well: the one is gone with the next copy.
/// </summary>
/// <param name="folders">For pictures; the first that can be written counts.</param>
/// <param name="copy">Takes the text and the picture as PNG and as BMP; false when it cannot.</param>
internal sealed class DesktopShare(string[] folders, Func<string, byte[], byte[], bool> copy) : IShare
{
    public void Share(ShareRequest what, Action<ShareAnswer> answer)
    {
        if (what.Picture is not { } picture) MainThread.Post(() => answer(new(copy(what.Text, [], []))));
        else MainThread.Once(Task.Run(() => Prepare(picture, what.Name)), made =>
            answer(new(made.Png.Length > 0 && copy(what.Text, made.Png, made.Bmp), made.Folder)));
    }

    private (byte[] Png, byte[] Bmp, string Folder) Prepare(Texture picture, string name)
    {
        try
        {
            var png = new ImageCodec().EncodePng(picture);
            return (png, Bitmap(picture), folders.FirstOrDefault(f => Save(f, name, png)) is { } kept ? Written(kept) : "");
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return ([], [], "");
        }
    }

    private static bool Save(string folder, string name, byte[] png)
    {
        if (folder.Length == 0) return false;
        string path = "";
        try
        {
            Directory.CreateDirectory(folder);
            path = Path.Combine(folder, name + ".png");
            for (int i = 2; File.Exists(path); i++) path = Path.Combine(folder, $"{name} ({i}).png");
            File.WriteAllBytes(path, png);
            return true;
        }
        catch (Exception e) when (SafeFile.IsRefusal(e))
        {
            Log.Warning($"The picture cannot be kept there: {e.Message}");
            // A full disk takes half of it.
            try { File.Delete(path); }
            catch (Exception x) when (SafeFile.IsRefusal(x) || x is ArgumentException) { /* it stays */ }
            return false;
        }
    }

    /// <summary>As a player looks for it.</summary>
    private static string Written(string folder)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
        return home.Length > 1 && folder.StartsWith(home, StringComparison.Ordinal) ? Path.GetRelativePath(home, folder) : folder;
    }

    /// <summary>The picture as every program knows it: rows from below, each filled up to whole fours of bytes.</summary>
    internal static byte[] Bitmap(Texture picture)
    {
        const int head = 54;
        int row = (picture.Width * 3 + 3) & ~3;
        var file = new byte[head + row * picture.Height];
        (file[0], file[1], file[26], file[28]) = ((byte)'B', (byte)'M', 1, 24);
        Number(2, file.Length);
        Number(10, head);
        Number(14, 40);
        Number(18, picture.Width);
        Number(22, picture.Height);
        Number(34, row * picture.Height);
        var pixels = picture.Pixels;
        for (int y = 0, from = 0; y < picture.Height; y++)
            for (int x = 0, to = head + (picture.Height - 1 - y) * row; x < picture.Width; x++, from += 4, to += 3)
                (file[to], file[to + 1], file[to + 2]) = (pixels[from + 2], pixels[from + 1], pixels[from]);
        return file;

        void Number(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), value);
    }
}
