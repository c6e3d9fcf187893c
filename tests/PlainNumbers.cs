using System.Globalization;
using System.Runtime.CompilerServices;

static class PlainNumbers
{
    /// <summary>The programs, too, write and read numbers in the same way on every machine.</summary>
    [ModuleInitializer]
    internal static void Use() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
