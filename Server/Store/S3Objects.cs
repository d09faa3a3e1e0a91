using System.Net;
using Amazon.Runtime;
using Amazon.S3;
using Amazon.S3.Model;

namespace DuridaRuvir;

/// <summary>A bucket of Amazon's S3, or of one of the many stores that speak like it.</summary>
internal sealed class S3Objects(string address, string bucket) : IObjects, IDisposable
{
    // The others know no bucket by host name, and store checksums and parts of a chunked upload as if they belonged to the object.
    private readonly AmazonS3Client client = new(new AmazonS3Config
    {
        ServiceURL = address,
        ForcePathStyle = true,
        RequestChecksumCalculation = RequestChecksumCalculation.WHEN_REQUIRED,
        ResponseChecksumValidation = ResponseChecksumValidation.WHEN_REQUIRED,
    });

    public void Dispose() => client.Dispose();

    public Task Put(string name, byte[] content) => client.PutObjectAsync(new PutObjectRequest
    {
        BucketName = bucket, Key = name, InputStream = new MemoryStream(content), UseChunkEncoding = false,
    });

    public async Task<byte[]?> Get(string name)
    {
        try
        {
            using var answer = await client.GetObjectAsync(bucket, name);
            using var content = new MemoryStream();
            await answer.ResponseStream.CopyToAsync(content);
            return content.ToArray();
        }
        catch (AmazonS3Exception e) when (e.StatusCode == HttpStatusCode.NotFound)
        {
            return null;
        }
    }

    public Task Delete(string name) => client.DeleteObjectAsync(bucket, name);
}
