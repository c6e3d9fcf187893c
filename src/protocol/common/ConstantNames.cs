using System.Reflection;

namespace com.orbalt.common.nio;

static class ConstantNames
{
    /// <summary>The constants whose names begin with S_ or C_, as they are declared.</summary>
    public static (short Id, string Name)[] OfMessages(Type table) =>
        [.. table.GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(f => f.IsLiteral && f.FieldType == typeof(short))
            .Select(f => ((short)f.GetRawConstantValue()!, f.Name))];
}
