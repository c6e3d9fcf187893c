using System.Text;
using System.Text.Json;

namespace Orb.Framework.Core.PersistenceData.Serializers;

public interface ISerializer
{
    byte[] Serialize<T>(T record);
    T? Deserialize<T>(byte[] content);
}

public abstract class Serializer : ISerializer
{
    public byte[] Serialize<T>(T record) => OnSerialize(record);
    public T? Deserialize<T>(byte[] content) => OnDeserialize<T>(content);

    protected abstract byte[] OnSerialize<T>(T record);
    protected abstract T? OnDeserialize<T>(byte[] content);
}

/// <summary>
/// The record's type on the first line, then its fields and properties. Only the wanted type is ever built, whatever the content names.
/// </summary>
public class BinarySerializer : Serializer
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    protected override byte[] OnSerialize<T>(T record) => [.. Head<T>(), .. JsonSerializer.SerializeToUtf8Bytes(record, options)];

    protected override T? OnDeserialize<T>(byte[] content) where T : default
    {
        var head = Head<T>();
        if (!content.AsSpan().StartsWith(head)) throw new InvalidCastException("The stored record is no " + typeof(T).FullName);
        return JsonSerializer.Deserialize<T>(content.AsSpan(head.Length), options);
    }

    static byte[] Head<T>() => Encoding.UTF8.GetBytes(typeof(T).FullName + "\n");
}
