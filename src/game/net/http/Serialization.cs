using System.Text.Json;
using System.Text.Json.Serialization;
using Orb.Framework.Json.Converters;

namespace Orb.Framework.HttpClient.Serialization
{
    public interface ISerializer
    {
        string Serialize<T>(T value);
        T Deserialize<T>(string text);
    }

    /// <summary>
    /// Records may have fields or properties. Answers are read as leniently as servers write them: letter case, numbers as texts, texts as
    /// numbers, yes and no as either.
    /// </summary>
    public class DefaultJsonSerializer : ISerializer
    {
        static readonly JsonSerializerOptions options = new()
        {
            IncludeFields = true, PropertyNameCaseInsensitive = true, NumberHandling = JsonNumberHandling.AllowReadingFromString,
            AllowTrailingCommas = true, AllowDuplicateProperties = true,
            Converters = { new TextOrNumber(), new TruthOrNumber() },
        };

        public string Serialize<T>(T value) => JsonSerializer.Serialize(value, options);
        public T Deserialize<T>(string text) => JsonSerializer.Deserialize<T>(text, options)!;
    }
}

namespace Orb.Framework.Json.Converters
{
    /// <summary>Whoever writes a server's content or answers writes ids with or without quotes.</summary>
    public sealed class TextOrNumber : JsonConverter<string>
    {
        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.String) return reader.GetString()!;
            if (reader.TokenType is not (JsonTokenType.Number or JsonTokenType.True or JsonTokenType.False))
                throw new JsonException($"Expected a text, not {reader.TokenType}.");
            using var value = JsonDocument.ParseValue(ref reader);
            return value.RootElement.GetRawText();
        }

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }

    /// <summary>Many databases keep yes and no as 1 and 0. Other numbers may tell of errors.</summary>
    public sealed class TruthOrNumber : JsonConverter<bool>
    {
        public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.TokenType switch
        {
            JsonTokenType.True => true,
            JsonTokenType.False => false,
            JsonTokenType.Number when reader.GetDouble() is 1 or 0 => reader.GetDouble() == 1,
            JsonTokenType.String when reader.GetString() is "1" or "0" => reader.ValueTextEquals("1"),
            JsonTokenType.String when bool.TryParse(reader.GetString(), out var truth) => truth,
            _ => throw new JsonException($"Expected yes or no, not {reader.TokenType}."),
        };

        public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) => writer.WriteBooleanValue(value);
    }

    /// <summary>For dates that travel as a number of units since 1970.</summary>
    public abstract class EpochConverter(int unitsPerMillisecond) : JsonConverter<object?>
    {
        public override bool HandleNull => true;

        public override bool CanConvert(Type type) => (Nullable.GetUnderlyingType(type) ?? type) is var date
            && (date == typeof(DateTime) || date == typeof(DateTimeOffset));

        public override void Write(Utf8JsonWriter writer, object? value, JsonSerializerOptions options)
        {
            var date = value switch
            {
                DateTime d => d.ToUniversalTime(),
                DateTimeOffset d => d.UtcDateTime,
                _ => throw new JsonException("Expected date object value.")
            };
            var milliseconds = (date - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;
            if (milliseconds < 0)
                throw new JsonException("Cannot convert date value that is before Unix epoch of 00:00:00 UTC on 1 January 1970.");
            writer.WriteNumberValue(milliseconds * unitsPerMillisecond);
        }

        public override object? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.Null) return null;
            if (reader.TokenType != JsonTokenType.Number || !reader.TryGetInt64(out var units))
                throw new InvalidCastException("Expected a whole number.");
            var date = DateTime.UnixEpoch.AddMilliseconds(Math.Round(units / (double)unitsPerMillisecond, MidpointRounding.AwayFromZero));
            return (Nullable.GetUnderlyingType(type) ?? type) == typeof(DateTimeOffset) ? (object)new DateTimeOffset(date) : date;
        }
    }

    public class MillisecondEpochConverter() : EpochConverter(1);

    public class MicrosecondEpochConverter() : EpochConverter(1000);
}
