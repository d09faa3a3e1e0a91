namespace DuridaRuvir;

/// <summary>
/// Keeps the progress document for an identity. The one on this machine is <see cref="LocalProgressStore"/>; a client of a cloud takes its
/// place and keeps a copy elsewhere. Requests to elsewhere answer later, on the main thread, with null or the reason why not.
/// </summary>
public interface IProgressStore
{
    /// <summary>"region:GUID"; empty while none is known.</summary>
    string IdentityId { get; }
    /// <summary>The document cannot be read at the moment, and is worth waiting for.</summary>
    bool IsBusy => false;
    /// <summary>Null when nothing was ever put or it cannot be read.</summary>
    string? Get();
    /// <summary>There is something, but it cannot be read.</summary>
    bool IsDamaged { get; }
    /// <summary>Beside the frames, one at a time. False when it could not be kept; what was kept before is still there.</summary>
    bool Put(string document);
    /// <summary>Forgets the document and the identity. What was damaged stays under another name.</summary>
    void Wipe();
    void Synchronise(Action<string?> answer);
    void Upload(string name, string content, Action<string?> answer);
}
