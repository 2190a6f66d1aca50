using System.Collections;

namespace Engine;

/// <summary>Which object of a copied tree stands for which of the original. What lies outside stands for itself.</summary>
internal sealed class CopyMap
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);

    public void Add(object original, object copy) => _copies.Add(original, copy);

    /// <summary>A reference, or a record or list of them, for use in the copy.</summary>
    public object? Value(object? value)
    {
        if (value == null || _copies.TryGetValue(value, out var copy)) return value == null ? null : _copies[value];
        switch (value)
        {
            case SceneObject or Component or Transform or Asset or string:
                return value;
            case Array array:
                var items = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
                for (int i = 0; i < array.Length; i++) items.SetValue(Value(array.GetValue(i)), i);
                return items;
            case IDictionary map:
                var entries = (IDictionary)AuthoredType.Of(value.GetType()).Create();
                foreach (DictionaryEntry entry in map) entries.Add(Value(entry.Key)!, Value(entry.Value));
                return entries;
            case IList list:
                var copied = (IList)AuthoredType.Of(value.GetType()).Create();
                foreach (object? item in list) copied.Add(Value(item));
                return copied;
        }
        var type = AuthoredType.Of(value.GetType());
        if (!type.CanHoldReferences) return value;
        object record = type.Create();
        _copies.Add(value, record);
        type.Copy(value, record, this);
        return record;
    }

    /// <summary>Moves wired calls to the copy's event, aimed at the copy's own objects.</summary>
    public void Event(AbstractBindableEvent? from, AbstractBindableEvent? to)
    {
        if (from == null || to == null) return;
        foreach (var call in from.Wired) to.Wired.Add(call.For(Value(call.Target)!));
    }
}
