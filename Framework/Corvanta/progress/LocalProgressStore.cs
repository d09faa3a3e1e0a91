namespace DuridaRuvir;

/// <summary>
/// The progress document in a file of the data folder, under an identity rolled for this installation. Nothing of it leaves the machine.
/// </summary>
public sealed class LocalProgressStore(string region) : IProgressStore
{
    private const string NotConfigured = "NotConfigured";
    private const string KeyDocument = "\u0006", KeyIdentity = "identity";

    private static string FilePath => Path.Combine(Platform.DataFolder, "progress.json");
    private readonly Lock gate = new();
    private Json? file;
    /// <summary>Known without waiting for whoever writes.</summary>
    private volatile string identity = "";

    public bool IsBusy => file is null && SafeFile.IsHeld(FilePath);

    /// <summary>Whoever asks has waited as long as it is worth.</summary>
    private Json Records => file ??= Json.Parse(SafeFile.ReadText(FilePath, patience: 0)) is { IsObject: true } kept ? kept
        : Json.NewObject();

    public string IdentityId
    {
        get
        {
            if (identity.Length > 0) return identity;
            lock (gate)
            {
                if (IsBusy) return "";
                if (!Records.Has(KeyIdentity)) Records[KeyIdentity] = $"{region}:{Guid.NewGuid()}";
                return identity = Records[KeyIdentity].AsText;
            }
        }
    }

    public bool IsDamaged => SafeFile.IsLost(FilePath);

    public string? Get()
    {
        lock (gate) return Records.Has(KeyDocument) ? Records[KeyDocument].AsText : null;
    }

    public bool Put(string document)
    {
        _ = IdentityId;
        string all;
        lock (gate)
        {
            Records[KeyDocument] = document;
            all = Records.ToString();
        }
        return Platform.DataFolder.Length == 0 || SafeFile.Write(FilePath, all);
    }

    public void Wipe()
    {
        SafeFile.Delete(FilePath);
        lock (gate) (file, identity) = (Json.NewObject(), "");
    }

    public void Synchronise(Action<string?> answer) => MainThread.Post(() => answer(NotConfigured));
    public void Upload(string name, string content, Action<string?> answer) => MainThread.Post(() => answer(NotConfigured));
}
