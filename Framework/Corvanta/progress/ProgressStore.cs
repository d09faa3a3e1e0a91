namespace DuridaRuvir;

/// <summary>
/// The progress document in a file of the data folder, which is the one that counts; and, for whoever is signed in, its copy online.
/// </summary>
public sealed partial class ProgressStore(string region)
{
    private const string KeyDocument = "\u0006", KeyIdentity = "identity", KeyHas = "has", KeyAhead = "ahead",
        KeyAheadBefore = "aheadBefore";

    private static string FilePath => Path.Combine(Platform.DataFolder, "progress.json");
    private readonly Lock gate = new();
    private Json? file;
    /// <summary>Known without waiting for whoever writes.</summary>
    private volatile string identity = "";

    /// <summary>The document cannot be read at the moment, and is worth waiting for.</summary>
    public bool IsBusy => file is null && SafeFile.IsHeld(FilePath);

    /// <summary>Whoever asks has waited as long as it is worth.</summary>
    private Json Records => file ??= Json.Parse(SafeFile.ReadText(FilePath, patience: 0)) is { IsObject: true } kept ? kept
        : Json.NewObject();

    /// <summary>"region:GUID", rolled for this installation until the server has given it one; empty while none is known.</summary>
    public string IdentityId
    {
        get
        {
            if (Online.Identity is { Length: > 0 } known) return known;
            if (identity.Length > 0) return identity;
            lock (gate)
            {
                if (IsBusy) return "";
                if (!Records.Has(KeyIdentity)) Records[KeyIdentity] = $"{region}:{Guid.NewGuid()}";
                return identity = Records[KeyIdentity].AsText;
            }
        }
    }

    /// <summary>There is something, but it cannot be read.</summary>
    public bool IsDamaged => SafeFile.IsLost(FilePath);

    /// <summary>Null when nothing was ever put or it cannot be read.</summary>
    public string? Get()
    {
        lock (gate) return Records.Has(KeyDocument) ? Records[KeyDocument].AsText : null;
    }

    /// <summary>
    /// Beside the frames, one at a time. False when it could not be kept; what was kept before is still there.
    /// </summary>
    /// <param name="has">What the player has by it, as <see cref="PlayerHas.Code"/>; empty until the game has read it.</param>
    public bool Put(string document, string has = "")
    {
        _ = IdentityId;
        return Change(() => (Records[KeyDocument], Records[KeyHas]) = (document, has));
    }

    public string Has
    {
        get { lock (gate) return Records[KeyHas].AsText; }
    }

    /// <summary>Seconds by which the player's clock is ahead of this computer's own.</summary>
    public double SecsAhead
    {
        get { lock (gate) return Records[KeyAhead].AsDouble; }
    }

    /// <summary>What was here before the copy took its place, with its clock.</summary>
    public bool PutBack(string document) => Change(() =>
        (Records[KeyDocument], Records[KeyHas], Records[KeyAhead]) = (document, "", Records[KeyAheadBefore].AsDouble));

    private bool Change(Action change)
    {
        string all;
        lock (gate)
        {
            change();
            all = Records.ToString();
        }
        return Platform.DataFolder.Length == 0 || SafeFile.Write(FilePath, all);
    }

    /// <summary>Forgets the document and the identity. What was damaged stays under another name.</summary>
    public void Wipe()
    {
        SafeFile.Delete(FilePath);
        lock (gate) (file, identity, life) = (Json.NewObject(), "", life + 1);
    }
}
