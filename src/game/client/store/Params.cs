using Orb.Bingo.Client.Logger;
using Orb.Common.Client;
using Orb.Framework.Configs;

namespace Orb.Common.Util;

/// <summary>Puts whole sets of server parameters into the environment.</summary>
public static class Params
{
    public static void decode(IReadOnlyList<SParams> pieces)
    {
        try
        {
            foreach (var (key, value) in ParameterSet.Read(pieces)) Put(key, value);
        }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    /// <summary>One value of the wrong kind costs no other.</summary>
    static void Put(string key, string value)
    {
        try { Env.Put(key, value); }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            OrbLog.LogError(OrbLogType.ConfigParam, "Parameter {0} can't be \"{1}\": {2}", key, Secrets.Hide(key, value), e.Message);
        }
    }

    /// <summary>The age of the parameters kept on the device: there are none.</summary>
    public static int loadParams() => -1;
}
