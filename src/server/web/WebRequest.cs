using System.Net;
using System.Text;
using System.Text.Json;
using System.Xml.Linq;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Extensions.Primitives;

namespace Orb.Server;

/// <summary>A web request with everything that it brought.</summary>
public sealed class WebRequest(Game game, HttpContext context, IFormCollection? form)
{
    public Game Game => game;
    public IPAddress From => context.Connection.RemoteIpAddress ?? IPAddress.None;
    public string Route(string name) => context.Request.RouteValues[name]?.ToString() ?? "";

    /// <summary>A part of the address as it was before it was encoded. A route leaves slashes in it encoded.</summary>
    public string PathPart(int index)
        => Uri.UnescapeDataString(context.Features.Get<IHttpRequestFeature>()!.RawTarget.Split('?')[0].Trim('/').Split('/')[index]);

    public string? Query(string name) => Text(context.Request.Query[name]);
    public string? Form(string name) => form == null ? null : Text(form[name]);

    /// <summary>An uploaded file; null when there is none of this name.</summary>
    public byte[]? File(string name)
    {
        if (form?.Files[name] is not { } file) return null;
        byte[] content = new byte[file.Length];
        using var stream = file.OpenReadStream();
        stream.ReadExactly(content);
        return content;
    }

    public string? Header(string name) => Text(context.Request.Headers[name]);

    /// <summary>The signed-in player's token.</summary>
    public string? AccessToken => Header("Orb-Context-Authentication-Token");

    static string? Text(StringValues values) => values.Count == 0 ? null : values[0];
}

/// <summary>What goes back over the web: some bytes, or a file with a tag by which the client knows it again.</summary>
public sealed record Reply(int Status, string ContentType, byte[] Body, string? File = null, string? Tag = null, string? Location = null)
{
    public static readonly Reply Ok = Text("");
    public static readonly Reply NotFound = new(404, "text/plain", []);
    static readonly JsonSerializerOptions json = new(JsonSerializerDefaults.Web)
    { DictionaryKeyPolicy = null, PropertyNamingPolicy = null };

    public static Reply Text(string text) => new(200, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes(text));
    public static Reply Page(string language, string body) =>
        Text(
                $"<!doctype html><html lang=\"{language}\"><meta charset=utf-8><title>Orb Bingo</title><body style=\"font:18px/1.6 sans-serif;max-width:40em;margin:3em auto;color:#0b2b3a\">{body}")
            with
        {
            ContentType = "text/html; charset=utf-8"
        };

    public static Reply Redirect(string address) => Text("") with { Status = 302, Location = address };

    public static Reply Json(object value, int status = 200)
        => new(status, "application/json", JsonSerializer.SerializeToUtf8Bytes(value, json));
    public static Reply Xml(XElement root) => new(200, "text/xml; charset=utf-8",
        Encoding.UTF8.GetBytes("<?xml version=\"1.0\"?>" + root.ToString(SaveOptions.DisableFormatting)));

    public static Reply Png(string file)
    {
        var info = new FileInfo(file);
        return new(200, "image/png", [], file, $"\"{info.Length:x}-{info.LastWriteTimeUtc.Ticks:x}\"");
    }
}
