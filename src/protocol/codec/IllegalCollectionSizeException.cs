namespace com.orbalt.client.nio;

/// <summary>A list or map was announced with more items than any message may have.</summary>
public sealed class IllegalCollectionSizeException(string message) : Exception(message);
