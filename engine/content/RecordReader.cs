using System.Collections;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Sets the authored members of an asset, a component or a record from an element: attributes for plain values and
/// references, child elements for records, lists and longer texts.
/// </summary>
internal sealed class RecordReader(ReadContext context, SceneObject? at)
{
    /// <summary>Attributes that the caller has used up itself are passed over.</summary>
    public void Fill(object target, XElement element, IReadOnlySet<string>? used = null)
    {
        var type = AuthoredType.Of(target.GetType());
        var set = new HashSet<AuthoredMember>();
        foreach (var attribute in element.Attributes())
        {
            if (used?.Contains(attribute.Name.LocalName) == true || attribute.IsNamespaceDeclaration) continue;
            if (Member(type, attribute, attribute.Name.LocalName) is not { } member) continue;
            set.Add(member);
            SetText(target, member, attribute, attribute.Value);
        }
        foreach (var group in element.Elements().GroupBy(e => e.Name.LocalName))
        {
            if (Member(type, group.First(), group.Key) is not { } member) continue;
            set.Add(member);
            SetElements(target, member, [.. group]);
        }
        Complete(target, type, set, element);
    }

    public AuthoredMember? Member(AuthoredType type, XObject at, string name)
    {
        var member = type.Find(name);
        if (member == null) context.Fault(at, $"{type.Type.Name} has no field named {name}.{NearestName.Hint(name, type.Members.Select(m => m.Name))}");
        return member;
    }

    public void SetText(object target, AuthoredMember member, XObject source, string text)
    {
        if (member.Way == CopyWay.Event)
        {
            context.Later(() => Wiring.Connect((AbstractBindableEvent)member.Get(target)!, text, at, source, context));
            return;
        }
        if (ItemTypeOf(member.Type) is { } itemType && !ValueText.CanRead(member.Type))
        {
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var items = new object?[words.Length];
            int open = words.Length;
            if (open == 0) Store(target, member, source, MakeList(member.Type, items));
            for (int i = 0; i < words.Length; i++)
            {
                int place = i;
                Value(source, words[i], itemType, value =>
                {
                    items[place] = value;
                    if (--open == 0) Store(target, member, source, MakeList(member.Type, items));
                });
            }
            return;
        }
        Value(source, text, member.Type, value => Store(target, member, source, value));
    }

    /// <summary>An instance of the class that an element names, with its fields.</summary>
    public object? Record(XElement element, Type kind)
    {
        var type = ContentTypes.Find(element.Name.LocalName, kind);
        if (type == null)
        {
            string why = ContentTypes.IsAmbiguous(element.Name.LocalName, kind) ? "stands for more than one class: put the end of its namespace before it." : $"is no {kind.Name}.{NearestName.Hint(element.Name.LocalName, ContentTypes.Names.Where(n => ContentTypes.Find(n, kind) != null))}";
            context.Fault(element, $"{element.Name.LocalName} {why}");
            return null;
        }
        object record = AuthoredType.Of(type).Create();
        Fill(record, element);
        (record as Asset)?.OnLoaded();
        return record;
    }

    private static Type? ItemTypeOf(Type type) =>
        type.IsArray ? type.GetElementType()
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

    private void SetElements(object target, AuthoredMember member, List<XElement> elements)
    {
        if (member.Type.IsGenericType && typeof(IDictionary).IsAssignableFrom(member.Type)) SetMap(target, member, elements);
        else if (ItemTypeOf(member.Type) is { } itemType && !ValueText.CanRead(member.Type))
        {
            var sources = elements.SelectMany(e => Wraps(e, itemType) ? e.Elements() : [e]).ToList();
            var items = new object?[sources.Count];
            int open = sources.Count;
            if (open == 0) Store(target, member, elements[0], MakeList(member.Type, items));
            for (int i = 0; i < sources.Count; i++)
            {
                int place = i;
                Item(sources[i], itemType, value =>
                {
                    items[place] = value;
                    if (--open == 0) Store(target, member, elements[0], MakeList(member.Type, items));
                });
            }
        }
        else
        {
            if (elements.Count > 1) context.Fault(elements[1], $"{member.Name} stands here twice");
            var source = Wraps(elements[0], member.Type) ? elements[0].Elements().First() : elements[0];
            Item(source, member.Type, value => Store(target, member, elements[0], value));
        }
    }

    /// <summary>The element is only the field's name; the element inside it names the class.</summary>
    private static bool Wraps(XElement element, Type kind)
    {
        if (element.HasAttributes || element.Elements().FirstOrDefault() is not { } first) return false;
        if (!kind.IsAbstract && AuthoredType.Of(kind).Find(first.Name.LocalName) != null) return false;
        return ContentTypes.Find(first.Name.LocalName, kind) != null || kind.IsAbstract;
    }

    private void Item(XElement element, Type type, Action<object?> store)
    {
        if (!element.HasAttributes && !element.HasElements)
        {
            string text = element.Value.Trim();
            if (text.Length > 0 || ValueText.CanRead(type))
            {
                Value(element, text, type, store);
                return;
            }
        }
        if (ContentTypes.Find(element.Name.LocalName, type) != null) store(Record(element, type));
        else if (type.IsAbstract) Record(element, type);
        else
        {
            object record = AuthoredType.Of(type).Create();
            Fill(record, element);
            (record as Asset)?.OnLoaded();
            store(record);
        }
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
                if (element.Attribute("value") is { } text) Value(text, text.Value, types[1], v => map[keyValue] = v);
                else if (element.Elements().FirstOrDefault() is { } only && ContentTypes.Find(only.Name.LocalName, types[1]) != null) map[keyValue] = Record(only, types[1]);
                else
                {
                    object record = AuthoredType.Of(types[1]).Create();
                    Fill(record, element, new HashSet<string> { "key" });
                    map[keyValue] = record;
                }
            });
        }
    }

    /// <summary>Reads a value and hands it on, at once or when the whole file stands: references into the own tree have to wait.</summary>
    private void Value(XObject source, string text, Type type, Action<object?> store)
    {
        if (ValueText.CanRead(type))
        {
            try
            {
                store(ValueText.Read(text, type));
            }
            catch (FormatException e)
            {
                context.Fault(source, e.Message);
            }
            return;
        }
        if (text.Length == 0)
        {
            store(null);
            return;
        }
        if (at != null && (type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type) || typeof(Transform).IsAssignableFrom(type)))
        {
            context.Later(() => store(References.InTreeOrContent(text, type, at, source, context)));
            return;
        }
        store(References.InContent(text, type, source, context));
    }

    private void Store(object target, AuthoredMember member, XObject source, object? value)
    {
        if (value is IConvertible number and not string && !member.Type.IsEnum && value is not bool)
        {
            double n = number.ToDouble(null);
            if (n < member.Rules.Min || n > member.Rules.Max) context.Fault(source, $"{member.Name} is {n}, but has to lie between {member.Rules.Min} and {member.Rules.Max}");
        }
        if (!member.CanSet) context.Fault(source, $"{member.Name} can't be set");
        else if (value != null || !member.Type.IsValueType) member.Set(target, value);
    }

    private void Complete(object target, AuthoredType type, HashSet<AuthoredMember> set, XElement element)
    {
        foreach (var member in type.Members)
        {
            if (member.Rules.Required && !set.Contains(member)) context.Fault(element, $"{type.Type.Name} needs {member.Name}");
            // "hasIcon" follows from "icon" unless the file says otherwise.
            if (member.Type != typeof(bool) || set.Contains(member) || !member.Name.StartsWith("has", StringComparison.Ordinal)) continue;
            if (set.FirstOrDefault(m => m.Name.Equals(member.Name[3..], StringComparison.OrdinalIgnoreCase)) is { }) member.Set(target, true);
        }
    }
}
