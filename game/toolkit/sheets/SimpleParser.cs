/*
 * Converts text to values through a dictionary from type names to parsers. The parsing methods all
 * end in the untyped Parse, which trims the text, finds the parser and calls its ParseToObject;
 * that gives the default for empty text and otherwise calls ParseToType. More parsers come in
 * through the constructors or AddParser. The number parsers share one generic base and differ only
 * in their type and number style.
 */
using System.Collections;
using Corvane.EngineTools.BigNumberSystem;
using Corvane.EngineTools.SimpleParserSystem.Parsers;

namespace Corvane.EngineTools.SimpleParserSystem;

/// <summary>Parsers by the names of their types. They read numbers in the same way on every device.</summary>
public sealed class SimpleParser : IReadOnlyDictionary<string, IStringToObjectParser>
{
    /// <summary>
    /// Filled before a constructor's body runs, so extra parsers meet a dictionary that already
    /// holds these. Names are compared with their case: an int is found under Int32, not under int.
    /// </summary>
    private readonly Dictionary<string, IStringToObjectParser> _parsers = new(StringComparer.Ordinal)
    {
        [ParserEnvironment.StringName] = new StringParser(),
        [ParserEnvironment.BoolName] = new BoolParser(),
        [ParserEnvironment.ByteName] = new ByteParser(),
        [ParserEnvironment.SByteName] = new SByteParser(),
        [ParserEnvironment.ShortName] = new ShortParser(),
        [ParserEnvironment.UShortName] = new UShortParser(),
        [ParserEnvironment.IntName] = new IntParser(),
        [ParserEnvironment.UIntName] = new UIntParser(),
        [ParserEnvironment.LongName] = new LongParser(),
        [ParserEnvironment.ULongName] = new ULongParser(),
        [ParserEnvironment.FloatName] = new FloatParser(),
        [ParserEnvironment.DoubleName] = new DoubleParser(),
        [ParserEnvironment.DecimalName] = new DecimalParser(),
        [nameof(BigInteger)] = new BigIntegerParser(),
        [ParserEnvironment.BigNumberName] = new BigNumberParser(),
    };

    public SimpleParser() { }

    /// <summary>Adds further parsers. Throws if a name exists already.</summary>
    public SimpleParser(IEnumerable<KeyValuePair<string, IStringToObjectParser>> extraParsers)
    {
        // Built-in names such as Int32 count as existing, so those parsers can be replaced only
        // through AddParser.
        foreach (var (name, parser) in extraParsers) _parsers.Add(name, parser);
    }

    /// <summary>
    /// Types are reduced to their short names, so a type that is named like a built-in one throws,
    /// whatever its namespace.
    /// </summary>
    public SimpleParser(IEnumerable<KeyValuePair<Type, IStringToObjectParser>> extraParsers)
        : this(extraParsers.Select(static p => KeyValuePair.Create(p.Key.Name, p.Value))) { }

    public IStringToObjectParser this[string key] => _parsers[key];
    public IEnumerable<string> Keys => _parsers.Keys;
    public IEnumerable<IStringToObjectParser> Values => _parsers.Values;
    public int Count => _parsers.Count;

    public bool ContainsKey(string key) => _parsers.ContainsKey(key);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out IStringToObjectParser value) => _parsers.TryGetValue(key, out value);

    public IEnumerator<KeyValuePair<string, IStringToObjectParser>> GetEnumerator() => _parsers.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Adds a parser or replaces it.</summary>
    public void AddParser(string typeName, IStringToObjectParser parser) => _parsers[typeName] = parser;

    /// <summary>
    /// Unboxing needs the exact type: a parser under Int32 that returns a long makes this cast
    /// throw.
    /// </summary>
    public TValue? Parse<TValue>(string? valueString) => (TValue?)Parse(valueString, typeof(TValue).Name);

    /// <summary>
    /// Trimming comes first, so a cell of spaces counts as empty and gives 0 for Int32. An unknown
    /// name throws rather than returning null, since null is also the result of an empty String
    /// cell.
    /// </summary>
    public object? Parse(string? valueString, string typeName) => _parsers.TryGetValue(typeName, out var parser)
        ? parser.ParseToObject(valueString?.Trim())
        : throw new InvalidOperationException($"[SimpleParser.Parse] Parse not found; {typeName}.");

    /// <summary>Returns false if there is no parser. Throws if the parser can't read the text.</summary>
    public bool TryParse<TValue>(string? valueString, out TValue? value)
    {
        // Success is judged by the name and not by the result, because null can be a proper
        // result.
        bool isKnown = TryParse(valueString, typeof(TValue).Name, out object? parsed);
        value = isKnown ? (TValue?)parsed : default;
        return isKnown;
    }

    public bool TryParse(string? valueString, string typeName, out object? value)
    {
        bool isKnown = ContainsKey(typeName);
        value = isKnown ? Parse(valueString, typeName) : null;
        return isKnown;
    }

    /// <summary>
    /// Keeps the order and length of the input. One unreadable text throws, and then no values are
    /// returned.
    /// </summary>
    public TValue?[] ParseAll<TValue>(string[] valueStrings) => Array.ConvertAll(valueStrings, Parse<TValue>);

    public List<TValue?> ParseAll<TValue>(IEnumerable<string> valueStrings) => [.. valueStrings.Select(Parse<TValue>)];

    public object?[] ParseAll(string[] valueStrings, string typeName) => Array.ConvertAll(valueStrings, s => Parse(s, typeName));

    public List<object?> ParseAll(IEnumerable<string> valueStrings, string typeName) => [.. valueStrings.Select(s => Parse(s, typeName))];

    public sealed class StringParser : AbstractStringToTypeParser<string>
    {
        /// <summary>
        /// Empty text doesn't get here, so an empty cell gives null and not an empty string.
        /// </summary>
        public override string ParseToType(string valueString) => valueString;
    }

    public sealed class BoolParser : AbstractStringToTypeParser<bool>
    {
        /// <summary>
        /// Accepts True and False in any case; 1 or yes throws.
        /// </summary>
        public override bool ParseToType(string valueString) => bool.Parse(valueString);
    }

    /// <summary>Reads numbers in the format of their type.</summary>
    public abstract class NumberParser<T>(NumberStyles style) : AbstractStringToTypeParser<T> where T : INumberBase<T>
    {
        /// <summary>
        /// The invariant culture makes the point the decimal separator and the comma the group
        /// separator. With a device's own culture, 1.5 could be read as 15 where points group
        /// digits.
        /// </summary>
        public override T ParseToType(string valueString) => T.Parse(valueString, style, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The Integer style allows a leading sign but neither a decimal point nor group separators, so
    /// 1,000 throws. A number outside the type's range throws too, such as 256 for a byte.
    /// </summary>
    public sealed class ByteParser() : NumberParser<byte>(NumberStyles.Integer);
    public sealed class SByteParser() : NumberParser<sbyte>(NumberStyles.Integer);
    public sealed class ShortParser() : NumberParser<short>(NumberStyles.Integer);
    public sealed class UShortParser() : NumberParser<ushort>(NumberStyles.Integer);
    public sealed class IntParser() : NumberParser<int>(NumberStyles.Integer);
    public sealed class UIntParser() : NumberParser<uint>(NumberStyles.Integer);
    public sealed class LongParser() : NumberParser<long>(NumberStyles.Integer);
    public sealed class ULongParser() : NumberParser<ulong>(NumberStyles.Integer);
    /// <summary>
    /// Commas are skipped as group separators wherever they stand among the whole digits: 1,500
    /// gives 1500, and 1,5 gives 15. Exponents such as 2e3 are read as well.
    /// </summary>
    public sealed class FloatParser() : NumberParser<float>(NumberStyles.Float | NumberStyles.AllowThousands);
    public sealed class DoubleParser() : NumberParser<double>(NumberStyles.Float | NumberStyles.AllowThousands);
    /// <summary>
    /// The Number style allows groups and a decimal point but no exponent, so 2e3 throws here
    /// although a float reads it.
    /// </summary>
    public sealed class DecimalParser() : NumberParser<decimal>(NumberStyles.Number);
    public sealed class BigIntegerParser() : NumberParser<BigInteger>(NumberStyles.Integer);

    public sealed class BigNumberParser : AbstractStringToTypeParser<BigNumber>
    {
        /// <summary>
        /// BigNumber reads its own format; the style and culture of NumberParser aren't passed to
        /// it.
        /// </summary>
        public override BigNumber ParseToType(string valueString) => BigNumber.Parse(valueString);
    }
}
