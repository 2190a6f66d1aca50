namespace Stellan.Beta;

/// <summary>The locks on a party's page. A locked place doesn't change when the party is filled.</summary>
public abstract class PlaceLocks(int count)
{
    private readonly bool[] _data = new bool[count];

    public bool this[int index]
    {
        get => GetSlotLocked(index);
        set => SetSlotLocked(index, value);
    }

    protected abstract string Key { get; }

    public void Launch()
    {
        for (int i = 0; i < count; i++) _data[i] = KeptPlaces.Read(Key, i);
        if (Tools.Data.Load(Key, "").Length == 0) Save();
        for (int i = 0; i < count; i++) Show(i, _data[i]);
    }

    /// <summary>Locks the place or unlocks it. Tells the player what a lock does when it closes.</summary>
    public void Toggle(int index)
    {
        this[index] = !this[index];
        Show(index, this[index]);
        if (this[index]) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Party.PlaceStays"), "");
    }

    public bool GetSlotLocked(int index) => index >= 0 && index < count && _data[index];

    public void SetSlotLocked(int index, bool value)
    {
        if (index < 0 || index >= count || _data[index] == value) return;
        _data[index] = value;
        Save();
    }

    protected abstract void Show(int index, bool isLocked);

    private void Save() => KeptPlaces.Write(Key, _data);
}
