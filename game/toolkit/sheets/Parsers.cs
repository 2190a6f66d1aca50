/*
 * Defines how the parser registry and the parsers of single cells work together. The registry
 * calls the untyped ParseToObject, whose base version deals with empty cells and hands the rest to
 * the typed ParseToType. The type names are spelled as Type.Name gives them, because parsers are
 * looked up by that name.
 */
namespace Corvane.EngineTools.SimpleParserSystem
{
    public static class ParserEnvironment
    {
        public const char Comma = ',';
        public const string BoolName = "Boolean";
        public const string ByteName = "Byte";
        public const string SByteName = "SByte";
        public const string ShortName = "Int16";
        public const string UShortName = "UInt16";
        public const string IntName = "Int32";
        public const string UIntName = "UInt32";
        public const string LongName = "Int64";
        public const string ULongName = "UInt64";
        public const string FloatName = "Single";
        public const string DoubleName = "Double";
        public const string DecimalName = "Decimal";
        public const string StringName = "String";
        public const string BigNumberName = "BigNumber";
    }
}

namespace Corvane.EngineTools.SimpleParserSystem.Parsers
{
    public interface IStringToObjectParser
    {
        object? ParseToObject(string? valueString);
    }

    public interface IStringToTypeParser<out TResult>
    {
        TResult ParseToType(string valueString);
    }

    /// <summary>Reads a cell. An empty cell gives the type's default.</summary>
    public abstract class AbstractStringToTypeParser<TResult> : IStringToObjectParser, IStringToTypeParser<TResult>
    {
        /// <summary>
        /// While this is true, null and empty text don't reach ParseToType. An override that
        /// returns false passes both on, so its ParseToType must cope with null.
        /// </summary>
        protected virtual bool PreValidateValueString => true;

        public object? ParseToObject(string? valueString) =>
            PreValidateValueString && string.IsNullOrEmpty(valueString) ? default(TResult) : ParseToType(valueString!);

        public abstract TResult ParseToType(string valueString);
    }
}
