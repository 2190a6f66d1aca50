using System.Collections;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Maps each object of a template to its copy. Objects outside the template stand for themselves.</summary>
internal sealed class CopyMap
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);

    public void Add(object original, object copy) => _copies.Add(original, copy);

    /// <summary>Returns the value that the copy uses: the copy of a referenced object, or a copied record or list.</summary>
    public object? Value(object? value)
    {
        if (value == null) return null;
        if (_copies.TryGetValue(value, out object? known)) return known;
        switch (value)
        {
            case SceneObject or Component or Transform or Asset or string:
                return value;
            case Array array:
                return Items(array);
            case IDictionary map:
                var entries = (IDictionary)AuthoredType.Of(value.GetType()).Create();
                foreach (DictionaryEntry entry in map) entries.Add(Value(entry.Key)!, Value(entry.Value));
                return entries;
            case IList { IsReadOnly: false } list:
                var copied = (IList)AuthoredType.Of(value.GetType()).Create();
                foreach (object? item in list) copied.Add(Value(item));
                return copied;
        }
        var type = AuthoredType.Of(value.GetType());
        return !type.IsRecord ? value : type.Type.IsValueType ? Struct(value, type) : Record(value, type);
    }

    /// <summary>Adds the original's wired calls to the copy's event, aimed at the copy's own objects.</summary>
    public void Event(AbstractBindableEvent? from, AbstractBindableEvent? to)
    {
        if (from == null || to == null) return;
        foreach (var call in from.Wired) to.Wired.Add(call.For(this));
    }

    private Array Items(Array array)
    {
        if (array.Length == 0) return array;
        var copy = (Array)array.Clone();
        if (AuthoredMember.IsShared(array.GetType().GetElementType()!)) return copy;
        for (int i = 0; i < copy.Length; i++) copy.SetValue(Value(array.GetValue(i)), i);
        return copy;
    }

    private object Record(object value, AuthoredType type)
    {
        object record = type.Create();
        // Added before its fields are copied, because records can refer to each other.
        _copies.Add(value, record);
        type.Copy(value, record, this);
        return record;
    }

    private object Struct(object value, AuthoredType type)
    {
        object copy = RuntimeHelpers.GetObjectValue(value)!;
        foreach (var member in type.Members)
            if (member is { Way: CopyWay.Remap, CanSet: true }) member.Set(copy, Value(member.Get(value)));
        return copy;
    }
}
