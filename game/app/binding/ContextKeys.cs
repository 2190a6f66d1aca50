using System.Reflection;
using System.Reflection.Emit;

namespace Stellan.DataBind;

/// <summary>
/// The names of the entries that contexts publish, for the content check. Those with a table say them; others need a
/// running game to be made, so theirs are read from the code of their <c>GetDictionary</c> and of their own methods that
/// it calls.
/// </summary>
internal static class ContextKeys
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
    private const byte TwoByteCode = 0xFE;

    private static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields(BindingFlags.Static | BindingFlags.Public)
        .Select(static f => (OpCode)f.GetValue(null)!).ToDictionary(static c => c.Value);

    private static readonly Dictionary<Type, IReadOnlySet<string>> Known = [];

    /// <summary>Of all contexts that are of that kind.</summary>
    public static IReadOnlySet<string> Of(Type kind)
    {
        if (Known.TryGetValue(kind, out var known)) return known;
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (assembly != kind.Assembly && assembly.GetReferencedAssemblies().All(a => a.Name != kind.Assembly.GetName().Name)) continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || !kind.IsAssignableFrom(type)) continue;
                if (FindTable(type) is { } table) keys.UnionWith(table.Keys);
                else if (type.GetMethod("GetDictionary", Any) is { } method) Read(method, type, keys, []);
            }
        }
        return Known[kind] = keys;
    }

    private static IHasKeys? FindTable(Type? context) => context == null ? null
        : (IHasKeys?)Array.Find(context.GetFields(Any), static f => f.IsStatic && typeof(IHasKeys).IsAssignableFrom(f.FieldType))?.GetValue(null) ?? FindTable(context.BaseType);

    private static void Read(MethodBase method, Type context, HashSet<string> keys, HashSet<MethodBase> seen)
    {
        if (!seen.Add(method) || method.GetMethodBody()?.GetILAsByteArray() is not { } code) return;
        for (int at = 0; at < code.Length;)
        {
            var step = Codes[code[at] == TwoByteCode ? (short)((TwoByteCode << 8) | code[at + 1]) : code[at]];
            at += step.Size;
            if (step.OperandType == OperandType.InlineString) keys.Add(method.Module.ResolveString(BitConverter.ToInt32(code, at)));
            if (step.OperandType == OperandType.InlineMethod && (step == OpCodes.Call || step == OpCodes.Callvirt)
                && Called(method, BitConverter.ToInt32(code, at)) is { DeclaringType: { } owner } called && owner.IsAssignableFrom(context))
                Read(called, context, keys, seen);
            at += SizeOf(step.OperandType, code, at);
        }
    }

    private static MethodBase? Called(MethodBase from, int token) => from.Module.ResolveMethod(
        token, from.DeclaringType!.IsGenericType ? from.DeclaringType.GetGenericArguments() : null, from.IsGenericMethod ? from.GetGenericArguments() : null);

    private static int SizeOf(OperandType operand, byte[] code, int at) => operand switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
        _ => 4,
    };
}
