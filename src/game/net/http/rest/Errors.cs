using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orb.Framework.HttpClient.Rest;

/// <summary>Network: no answer came. Http: an error status. Api: the server explained the error. Data: the answer can't be read.</summary>
public enum ErrorType { Unknown = 0, Network = 1, Http = 2, Api = 3, Data = 4 }

/// <summary>Why a call of a web service failed.</summary>
public interface IErrorInfo
{
    ErrorType Type { get; }
    string? Message { get; }
    long HttpStatusCode { get; }

    /// <summary>The service's own number; 0 means none.</summary>
    int Code { get; }
}

public record ErrorInfo(ErrorType Type, int Code, string? Message, long HttpStatusCode) : IErrorInfo
{
    public ErrorInfo(ErrorType type, string? message) : this(type, 0, message, 0) { }

    public override string ToString()
        => $"{nameof(Type)}: {Type} {nameof(Code)}: {Code} {nameof(Message)}: {Message} {nameof(HttpStatusCode)}: {HttpStatusCode}";
}

/// <summary>How services explain errors.</summary>
public class ApiErrorResponse
{
    public class ErrorData
    {
        [JsonPropertyName("code")] public int Code { get; set; }
        [JsonPropertyName("message")] public string? Message { get; set; }
    }

    [JsonPropertyName("result")] public bool Result { get; set; }
    [JsonPropertyName("errorData")] public ErrorData? Data { get; set; }
}

/// <summary>How older services do.</summary>
public class ApiErrorResponseDeprecated
{
    [JsonPropertyName("error")] public string? Error { get; set; }
}

/// <summary>One message, or one for each field of a form that the player filled in.</summary>
[JsonConverter(typeof(MultiTypeErrorMessageJsonConverter))]
public class ErrorMessage
{
    public string? ApiErrorMessage { get; set; }
    public Dictionary<string, string>? UserInputErrorMessages { get; set; }
}

public class MultiTypeErrorMessageJsonConverter : JsonConverter<ErrorMessage>
{
    public override ErrorMessage? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        using var document = JsonDocument.ParseValue(ref reader);
        var value = document.RootElement;
        return value.ValueKind switch
        {
            JsonValueKind.Object => new()
            { UserInputErrorMessages = value.EnumerateObject().ToDictionary(m => m.Name, m => m.Value.ToString()) },
            JsonValueKind.String => new() { ApiErrorMessage = value.GetString() },
            _ => null,
        };
    }

    public override void Write(Utf8JsonWriter writer, ErrorMessage value, JsonSerializerOptions options)
        => throw new NotImplementedException();
}
