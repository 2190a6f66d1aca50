/*
 * Turns short attributes in templates into setter components on the same object. The static
 * constructor registers a handler for each attribute and then the content checks for bound
 * templates. "bind" chooses a setter by the kind of component, while "textKey" without "bind" only
 * adds a localized label. When a label has "bind" together with "textKey" or "format", both routes
 * end in BindFormat, which adds one source per entry and a setter that joins them. Input that
 * doesn't fit the component ends in a FormatException.
 */
using System.Text.RegularExpressions;

[assembly: ContentSetup(typeof(Stellan.DataBind.BindingForms))]

namespace Stellan.DataBind;

/// <summary>
/// Adds attributes with which templates bind entries without naming a setter: "bind" on a label, picture, bar or button, "bindColour" on a
/// picture, and "textKey" on a label.
/// </summary>
internal static partial class BindingForms
{
    static BindingForms()
    {
        ShortForms.Add("bind", static form => Bind(form, form.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)));
        ShortForms.Add("bindColour", static form => form.Object.Add(new ImageColorSetter { key = form.Value, reference = Target<Image>(form) }));
        ShortForms.Add("textKey", static form =>
        {
            // Looks for "bind" here just as Bind looks for "textKey", so the pair gives the same
            // result whichever handler meets it first.
            if (form.Take("bind") is { } keys) BindFormat(form, keys.Split(' ', StringSplitOptions.RemoveEmptyEntries), form.Value, true);
            else form.Object.Add(new LocalizeTextLabel { key = form.Value });
        });
        BindingRules.Add();
    }

    private static void Bind(ShortForm form, string[] keys)
    {
        // Blank names were dropped by the split, so an attribute of spaces only arrives here as an
        // empty array.
        if (keys.Length == 0) throw new FormatException("bind needs the name of an entry");
        switch (form.Component)
        {
            // The guards run from top to bottom: "textKey" wins over "format", and the plain label
            // case must stay last of the four because it accepts every label.
            case Label when form.Take("textKey") is { } textKey:
                BindFormat(form, keys, textKey, true);
                break;
            case Label when form.Take("format") is { } format:
                BindFormat(form, keys, format, false);
                break;
            case Label label when form.Take("isTextKey") == "true":
                form.Object.Add(new TextLabelLocalizedTextSetter { key = Only(keys), reference = label });
                break;
            case Label label:
                form.Object.Add(new TextLabelStringTextSetter { key = Only(keys), reference = label });
                break;
            case ProgressBar bar when keys.Length == 1:
                form.Object.Add(new SliderValueSetter { key = keys[0], reference = bar });
                break;
            // The order of the names matters: "Now Max Min" fills value, maximum and minimum.
            // Without a third name minKey stays empty, which the content check accepts.
            case ProgressBar bar:
                form.Object.Add(new SliderSetter { valueKey = keys[0], maxKey = keys[1], minKey = keys.Length > 2 ? keys[2] : "", reference = bar });
                break;
            case Box box:
                form.Object.Add(new ImageColorSetter { key = Only(keys), reference = box });
                break;
            case Image image:
                form.Object.Add(new ImageSpriteSetter { key = Only(keys), reference = image });
                break;
            case RawImage image:
                form.Object.Add(new RawImageSpriteSetter { key = Only(keys), reference = image });
                break;
            case Countdown countdown:
                form.Object.Add(new CountdownSetter { key = Only(keys), reference = countdown });
                break;
            case Button:
                form.Object.Add(new PointerSetter { key = Only(keys) });
                break;
            default:
                throw new FormatException($"{form.Component.GetType().Name} has nothing to bind");
        }
    }

    /// <summary>
    /// Binds a label to a format with a place for each entry. Number formats ("{0:N0}", or "Cost:N0" if the text comes from a sheet) are
    /// applied to the entry's value before it is put into the text. With "NameKey:text", the value is the key of the text to be shown.
    /// </summary>
    private static void BindFormat(ShortForm form, string[] keys, string format, bool isTextKey)
    {
        // Keeps the colon: "Cost:N0" gives ":N0", and a name without a colon gives an empty
        // string.
        string[] numberFormats = [.. keys.Select(static key => key.Contains(':') ? key[key.IndexOf(':')..] : "")];
        // A text key is only a name here, so its places can't be rewritten; number formats must
        // then come from the entries.
        if (!isTextKey)
        {
            format = Place().Replace(format, match =>
            {
                int index = int.Parse(match.Groups[1].Value, System.Globalization.CultureInfo.InvariantCulture);
                if (index >= keys.Length) throw new FormatException($"{match.Value} has no entry");
                // A format in the text replaces the entry's own suffix. There is one per entry, so
                // "{0:N0} ({0})" shows both places with N0.
                if (match.Groups[2].Length > 0) numberFormats[index] = match.Groups[2].Value;
                return $"{{{index}}}";
            });
        }
        var arguments = new LocalizableArgument[keys.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            bool isKey = numberFormats[i] == ":text", hasFormat = !isKey && numberFormats[i] != "";
            // "Cost:N0" becomes key "Cost" with format "{0:N0}". The suffix ":text" isn't a number
            // format, so the value passes unformatted and is looked up as a text key.
            var source = form.Object.Add(new ObjectSetter { key = keys[i].Split(':')[0], asStringFormat = hasFormat, format = hasFormat ? $"{{0{numberFormats[i]}}}" : "{0}" });
            arguments[i] = new LocalizableArgument { source = source, isLocalizationKey = isKey };
        }
        form.Object.Add(new TextLabelFormatStringTextSetter
        {
            reference = Target<Label>(form), argumentsAreLocalizable = true, localizableArguments = arguments, format = format, formatIsLocalizationKey = isTextKey, reflectEmptyArguments = true,
        });
    }

    /// <summary>Matches places such as "{0}" and "{0:N0}".</summary>
    [GeneratedRegex(@"\{(\d+)([:,][^}]*)?\}")]
    private static partial Regex Place();

    private static T Target<T>(ShortForm form) where T : Component =>
        form.Component as T ?? throw new FormatException($"{form.Component.GetType().Name} is no {typeof(T).Name}");

    /// <summary>
    /// Refuses surplus names, so "bind" with two entries on a plain label fails instead of showing
    /// just the first.
    /// </summary>
    private static string Only(string[] keys) => keys.Length == 1 ? keys[0] : throw new FormatException("One entry only, or a format with a place for each");
}
