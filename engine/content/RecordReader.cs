using System.Collections;
using System.Numerics;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Sets the authored members of an asset, a component or a record from an element: attributes for plain values and
/// references, child elements for records, lists and longer texts.
/// </summary>
/// <param name="context">The file that is read.</param>
/// <param name="at">The template's object to which the component belongs; null when an asset is read.</param>
internal sealed class RecordReader(ReadContext context, SceneObject? at)
{
    private static readonly IReadOnlySet<string> KeyAttribute = new HashSet<string> { "key" };

    /// <summary>
    /// Sets the fields of an object. Attributes in <paramref name="used"/> are skipped, because the caller has handled them. <paramref
    /// name="given"/> holds the fields that an earlier element has set: a file that includes a shared part can name the part's component
    /// again.
    /// </summary>
    public void Fill(object target, XElement element, IReadOnlySet<string>? used = null, Dictionary<AuthoredMember, XObject>? given = null)
    {
        var type = AuthoredType.Of(target.GetType());
        bool isFirst = given is not { Count: > 0 };
        given ??= [];
        foreach (var attribute in element.Attributes())
        {
            if (used?.Contains(attribute.Name.LocalName) == true || attribute.IsNamespaceDeclaration) continue;
            if (Take(type, attribute, attribute.Name.LocalName, element, given) is { } member) SetText(target, member, attribute, attribute.Value);
        }
        foreach (var group in element.Elements().GroupBy(e => e.Name.LocalName))
            if (Take(type, group.First(), group.Key, element, given) is { } member) SetElements(target, member, [.. group]);
        foreach (var text in element.Nodes().OfType<XText>())
            if (!string.IsNullOrWhiteSpace(text.Value)) context.Fault(text, $"\"{text.Value.Trim()}\" belongs to no field");
        if (!isFirst) return;
        if (!type.Type.IsValueType) context.Last(() => Complete(target, type, given, element));
        else if (at != null) context.WhenLoaded(() => Complete(target, type, given, element));
        else Complete(target, type, given, element);
    }

    private AuthoredMember? Take(AuthoredType type, XObject source, string name, XElement element, Dictionary<AuthoredMember, XObject> given)
    {
        if (type.Find(name) is not { } member)
        {
            context.Fault(source, $"{type.Type.Name} has no field named {name}.{NearestName.Hint(name, type.Members.Select(m => m.Name))}");
            return null;
        }
        if (given.TryGetValue(member, out var earlier) && earlier.Parent == element) context.Fault(source, $"{member.Name} stands here twice");
        given[member] = source;
        return member;
    }

    private void SetText(object target, AuthoredMember member, XObject source, string text)
    {
        if (member.Way == CopyWay.Event) context.Later(() => Wiring.Connect((AbstractBindableEvent)member.Get(target)!, text, at, source, context));
        else if (ItemTypeOf(member.Type) is { } itemType) SetList(target, member, source, [.. Words(text, itemType).Select(word => (source, (string?)word))]);
        else Value(source, text, member.Type, value => Store(target, member, source, value));
    }

    private void SetElements(object target, AuthoredMember member, List<XElement> elements)
    {
        if (member.Type.IsGenericType && typeof(IDictionary).IsAssignableFrom(member.Type))
        {
            SetMap(target, member, elements);
            return;
        }
        if (ItemTypeOf(member.Type) is { } itemType)
        {
            var items = new List<(XObject, string?)>();
            foreach (var element in elements.SelectMany(e => Wraps(e, itemType) ? e.Elements() : [e]))
            {
                // Each element of a list of texts is one text. Ids and numbers can also stand side by side in one element.
                if (itemType == typeof(string) || element.HasElements || element.HasAttributes || string.IsNullOrWhiteSpace(element.Value)) items.Add((element, null));
                else items.AddRange(Words(element.Value, itemType).Select(word => ((XObject)element, (string?)word)));
            }
            SetList(target, member, elements[0], items);
            return;
        }
        if (elements.Count > 1) context.Fault(elements[1], $"{member.Name} stands here twice");
        if (member.Way == CopyWay.Event) SetText(target, member, elements[0], elements[0].Value);
        else Item(Wraps(elements[0], member.Type) ? elements[0].Elements().First() : elements[0], member.Type, value => Store(target, member, elements[0], value));
    }

    /// <summary>
    /// Reads a list from single words or whole elements. It is stored when all items are available; items with mistakes are left out.
    /// </summary>
    private void SetList(object target, AuthoredMember member, XObject source, List<(XObject Source, string? Word)> items)
    {
        var type = ItemTypeOf(member.Type)!;
        var values = new object?[items.Count];
        var isThere = new bool[items.Count];
        for (int i = 0; i < items.Count; i++)
        {
            int place = i;
            if (items[i].Word is { } word) Value(items[i].Source, word, type, Put);
            else Item((XElement)items[i].Source, type, Put);

            void Put(object? value) => (values[place], isThere[place]) = (value, true);
        }
        if (at == null) StoreList();
        else context.WhenLoaded(StoreList);

        void StoreList() => Store(target, member, source, MakeList(member.Type, [.. values.Where((_, i) => isThere[i])]));
    }

    private void SetMap(object target, AuthoredMember member, List<XElement> elements)
    {
        var types = member.Type.GetGenericArguments();
        var map = (IDictionary)AuthoredType.Of(member.Type).Create();
        Store(target, member, elements[0], map);
        foreach (var element in elements)
        {
            if (element.Attribute("key") is not { } key)
            {
                context.Fault(element, $"An entry of {member.Name} needs a key");
                continue;
            }
            Value(key, key.Value, types[0], keyValue =>
            {
                if (keyValue == null) return;
                if (map.Contains(keyValue))
                {
                    context.Fault(key, $"{key.Value} stands in {member.Name} twice");
                    return;
                }
                // Adds the key at once, so that the map keeps the authored order even if the value becomes available later.
                map[keyValue] = types[1].IsValueType ? Activator.CreateInstance(types[1]) : null;
                if (element.Attribute("value") is { } text && AuthoredType.Of(types[1]).Find("value") == null) Value(text, text.Value, types[1], v => map[keyValue] = v);
                else if (Wraps(element, types[1], KeyAttribute)) Item(element.Elements().First(), types[1], v => map[keyValue] = v);
                else Item(element, types[1], v => map[keyValue] = v, KeyAttribute);
            });
        }
    }

    private void Item(XElement element, Type type, Action<object?> store, IReadOnlySet<string>? used = null)
    {
        bool isPlain = !element.HasElements && !element.Attributes().Any(a => used?.Contains(a.Name.LocalName) != true);
        if (isPlain && (element.Value.Trim().Length > 0 || ValueText.CanRead(type)))
        {
            Value(element, element.Value.Trim(), type, store);
            return;
        }
        var kind = ContentTypes.Find(element.Name.LocalName, type);
        if (kind == null && type.IsAbstract)
        {
            ContentTypes.Find(element.Name.LocalName, type, type.Name, out string why);
            context.Fault(element, why);
            return;
        }
        if (context.Try(element, AuthoredType.Of(kind ?? type).Create) is not { } record) return;
        Fill(record, element, used);
        if (record is Asset inside) context.Last(() => context.Try(element, inside.OnLoaded));
        // A struct is copied when it is stored, so all its fields must be set first.
        if (record.GetType().IsValueType && at != null) context.WhenLoaded(() => store(record));
        else store(record);
    }

    /// <summary>
    /// Reads a value and passes it to <paramref name="store"/>. A component's references are passed on only when the objects that they lead
    /// to have their fields.
    /// </summary>
    private void Value(XObject source, string text, Type type, Action<object?> store)
    {
        if (ValueText.CanRead(type))
        {
            try
            {
                object? value = ValueText.Read(text, type);
                if (ContentLoader.IsChecking && ValueText.MissingText(value, text) is { } missing) context.Fault(source, missing);
                store(value);
            }
            catch (FormatException e)
            {
                context.Fault(source, e.Message);
            }
        }
        else if (text.Length == 0 || text == References.None) store(null);
        else
        {
            object? found = at != null && References.CanBeInTree(type)
                ? References.InTreeOrContent(text, type, at, source, context)
                : References.InContent(text, type, source, context);
            if (found == null) return;
            if (at == null) store(found);
            else context.WhenLoaded(() => store(found));
        }
    }

    private void Store(object target, AuthoredMember member, XObject source, object? value)
    {
        if (member.Rules is { Min: > double.NegativeInfinity } or { Max: < double.PositiveInfinity })
            foreach (object? part in value is IEnumerable many and not string ? many : new[] { value }) CheckRange(member, source, part);
        if (!member.CanSet) context.Fault(source, $"{member.Name} can't be set");
        else if (value != null || !member.Type.IsValueType) context.Try(source, () => member.Set(target, value));
    }

    private void CheckRange(AuthoredMember member, XObject source, object? value)
    {
        if (value is not IConvertible number || value is string or bool or Enum) return;
        double n = number.ToDouble(null);
        if (n >= member.Rules.Min && n <= member.Rules.Max) return;
        string range = member.Rules.Max == double.PositiveInfinity ? $"be at least {member.Rules.Min}"
            : member.Rules.Min == double.NegativeInfinity ? $"be at most {member.Rules.Max}"
            : $"lie between {member.Rules.Min} and {member.Rules.Max}";
        context.Fault(source, $"{member.Name} is {n}, but has to {range}");
    }

    private void Complete(object target, AuthoredType type, Dictionary<AuthoredMember, XObject> given, XElement element)
    {
        foreach (var (has, thing) in type.Presences)
            if (given.ContainsKey(thing) && !given.ContainsKey(has)) has.Set(target, thing.Get(target) != null);
        foreach (var member in type.Required)
        {
            if (given.ContainsKey(member)) continue;
            var leftOut = element.Annotations<LeftOutParameter>().FirstOrDefault(p => type.Find(p.Attribute) == member);
            if (leftOut is not { Include: null }) context.Fault(leftOut?.Include ?? element, $"{type.Type.Name} needs {member.Name}");
        }
        if (ContentLoader.IsChecking) ContentRules.Note(target, element, given, context);
    }

    /// <summary>Returns whether the element only names the field, so that the element inside it names the class.</summary>
    private static bool Wraps(XElement element, Type kind, IReadOnlySet<string>? used = null)
    {
        if (element.Elements().FirstOrDefault() is not { } first || element.Attributes().Any(a => used?.Contains(a.Name.LocalName) != true)) return false;
        if (!kind.IsAbstract && AuthoredType.Of(kind).Find(first.Name.LocalName) != null) return false;
        return kind.IsAbstract || ContentTypes.Find(first.Name.LocalName, kind) != null;
    }

    /// <summary>Splits the text of a list into its items. Vectors contain spaces themselves, so they are separated by semicolons.</summary>
    private static string[] Words(string text, Type itemType) =>
        text.Split(itemType.Namespace == typeof(Vector2).Namespace ? [';'] : null, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>Returns the type of a list's items; null if the type isn't a list.</summary>
    private static Type? ItemTypeOf(Type type) =>
        ValueText.CanRead(type) ? null
        : type.IsArray ? type.GetElementType()
        : type.IsGenericType && !type.IsValueType && typeof(IEnumerable).IsAssignableFrom(type) && type.GetGenericArguments().Length == 1 ? type.GetGenericArguments()[0]
        : null;

    private static object MakeList(Type type, object?[] items)
    {
        var itemType = ItemTypeOf(type)!;
        if (type.IsArray || type.IsInterface)
        {
            var array = Array.CreateInstance(itemType, items.Length);
            for (int i = 0; i < items.Length; i++) if (items[i] != null) array.SetValue(items[i], i);
            return array;
        }
        object list = AuthoredType.Of(type).Create();
        if (list is IList plain) foreach (object? item in items) plain.Add(item);
        else foreach (object? item in items) type.GetMethod("Add", [itemType])!.Invoke(list, [item]);
        return list;
    }
}
