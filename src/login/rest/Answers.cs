using System.Text.Json;
using System.Text.Json.Serialization;
using Orb.Framework.HttpClient.Rest;

// The web's answers as they come.
namespace Orb.Framework.Login.Rest;

/// <summary>The answer to a new account: all of it for a guest, less for others.</summary>
public class CreateOrbUserResponseDto
{
    [JsonPropertyName("result")] public bool Result { get; set; }
    [JsonPropertyName("accessToken")] public string? AccessToken { get; set; }
    [JsonPropertyName("encryptedPassword")] public string? EncryptedPassword { get; set; }
    [JsonPropertyName("error")] public string? Error { get; set; }
}

public class CreateGuestResponseDto : CreateOrbUserResponseDto
{
    [JsonPropertyName("name")] public string? Name { get; set; }
    [JsonPropertyName("userID")] public int UserId { get; set; }
}

public class RegisterGuestUserDto
{
    [JsonPropertyName("result")] public bool Result { get; set; }
    [JsonPropertyName("encryptedPassword")] public string? EncryptedPassword { get; set; }
    [JsonPropertyName("error")] public string? Error { get; set; }
}

public class LoginResponseDto : CreateOrbUserResponseDto
{
    public class RoomConfig
    {
        [JsonPropertyName("port")] public int Port { get; set; }
        [JsonPropertyName("machine")] public string? Machine { get; set; }
    }

    [JsonPropertyName("userName")] public string? UserName { get; set; }
    [JsonPropertyName("userID")] public long UserId { get; set; }
    [JsonPropertyName("isRegisteredOnRuntime")] public bool IsRegisteredOnRuntime { get; set; }
    [JsonPropertyName("suggestedRoom")] public RoomConfig? SuggestedRoom { get; set; }
}

public class SuggestedRoomResponseDto
{
    [JsonPropertyName("success")] public bool Success { get; set; }
    [JsonPropertyName("port")] public int? Port { get; set; }
}

public class UsernameRecoveryResponseDto
{
    [JsonPropertyName("result")] public bool Result { get; set; }
    [JsonPropertyName("error")] public ErrorMessage? Error { get; set; }
}

public class UserRenameInfoDto
{
    public class RenameErrorData
    {
        [JsonPropertyName("code")] public string? Code { get; set; }
        [JsonPropertyName("message")] public string? Message { get; set; }
    }

    public class RenameInfo
    {
        [JsonPropertyName("renameLimit")] public int RenameLimit { get; set; }
        [JsonPropertyName("currentRenameCount")] public int CurrentRenameCount { get; set; }
        [JsonPropertyName("remainingRenameCount")] public int RemainingRenameCount { get; set; }
        [JsonPropertyName("shouldApplyLimit")] public bool ShouldApplyLimit { get; set; }
    }

    [JsonPropertyName("result")] public bool Result { get; set; }
    [JsonPropertyName("errorData")] public RenameErrorData? ErrorData { get; set; }
    [JsonPropertyName("data")] public RenameInfo? Data { get; set; }
}

[JsonConverter(typeof(PasswordResetResponseDtoConverter))]
public class PasswordResetResponseDto
{
    public bool Result { get; set; }
    public int? ErrorCode { get; set; }
    public string? ErrorMessage { get; set; }
}

/// <summary>The services explain a refusal in several shapes: what counts may stand at any depth.</summary>
public class PasswordResetResponseDtoConverter : JsonConverter<PasswordResetResponseDto>
{
    public override PasswordResetResponseDto Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var answer = new PasswordResetResponseDto();
        using var document = JsonDocument.ParseValue(ref reader);
        Read(document.RootElement, answer);
        return answer;
    }

    static void Read(JsonElement element, PasswordResetResponseDto answer)
    {
        if (element.ValueKind == JsonValueKind.Array)
            foreach (var item in element.EnumerateArray())
                Read(item, answer);
        if (element.ValueKind != JsonValueKind.Object) return;
        foreach (var member in element.EnumerateObject())
            switch (member.Name, member.Value.ValueKind)
            {
                case (_, JsonValueKind.Object or JsonValueKind.Array): Read(member.Value, answer); break;
                case ("result", JsonValueKind.True or JsonValueKind.False): answer.Result = member.Value.GetBoolean(); break;
                case ("error" or "message", JsonValueKind.String): answer.ErrorMessage = member.Value.GetString(); break;
                case ("status", _) when int.TryParse(member.Value.ToString(), out var code): answer.ErrorCode = code; break;
            }
    }

    public override void Write(Utf8JsonWriter writer, PasswordResetResponseDto value, JsonSerializerOptions options)
        => throw new NotSupportedException();
}
