namespace DuridaRuvir;

/// <summary>Larger things by name: backups and pictures. A name is made by the server and may hold "/".</summary>
public interface IObjects
{
    Task Put(string name, byte[] content);
    Task<byte[]?> Get(string name);
    Task Delete(string name);
}
