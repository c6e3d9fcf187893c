namespace Orb.Framework.Core;

/// <summary>What the core's log lines are about.</summary>
public enum LogType { Core = 0, Windows = 1, PersistenceData = 2, ConfigParser = 3, AssetDownloader = 4, Advertising = 5 }
