using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orb.Framework.Core.JsonConverters;

/// <summary>Writes nodes and components as their names.</summary>
public class ComponentJsonConverter : JsonConverter<object>
{
    public override bool CanConvert(Type type) => typeof(Component).IsAssignableFrom(type) || typeof(Node).IsAssignableFrom(type);
    public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
        => writer.WriteStringValue(value.ToString());
    public override object Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => throw new NotImplementedException();
}
