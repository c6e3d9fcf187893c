using System.Text.Json.Serialization;

namespace Orb.Common.LiveStream;

/// <summary>The shows that are live. Any part may be missing.</summary>
public class LiveStreamResponse
{
    public List<StreamDto>? Streams { get; set; }

    public class StreamDto
    {
        public long Id { get; set; }
        public string? Status { get; set; }
        public PreviewData? PreviewData { get; set; }
        public LiveData? LiveData { get; set; }

        /// <summary>Named hosts present it.</summary>
        public bool Hosted { get; set; }
        public HostData? HostData { get; set; }

        /// <summary>Of the rooms that it belongs to.</summary>
        public short[]? Ports { get; set; }
    }

    public class HostData
    {
        public List<HostDto>? Hosts { get; set; }
    }

    public class HostDto
    {
        public string? Name { get; set; }
        public long UserId { get; set; }
        public string? BadgeUrl { get; set; }
    }

    public class LiveData
    {
        [JsonPropertyName("URL")] public string? StreamUrl { get; set; }
    }

    public class PreviewData
    {
        [JsonPropertyName("URL")] public string? ImageUrl { get; set; }
        [JsonPropertyName("bigURL")] public string? BigImageUrl { get; set; }
    }
}
