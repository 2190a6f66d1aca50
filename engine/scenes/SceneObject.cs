namespace Engine;

/// <summary>
/// A named object in the world, with a place, children and components. Objects that are created by <c>new</c> live at once. Templates are
/// complete trees that are copied into the world; they never get a callback.
/// </summary>
public sealed class SceneObject
{
    private static int _lastNumber;

    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private SceneObject? _parent;
    private bool _activeSelf = true;
    private bool _isAlive;

    internal bool IsDestroyQueued;

    /// <summary>Creates a live object with its components, which are created and enabled before this returns.</summary>
    public SceneObject(string name, SceneObject? parent = null, Transform? transform = null, params Component[] components)
        : this(name, parent, transform, parent is { IsTemplate: true })
    {
        foreach (var component in components) Place(component);
        foreach (var component in components) component.Reset();
        // Under a tree that still waits for its callbacks, the new object waits with it.
        if (!IsTemplate && parent is not { _isAlive: false }) Live();
    }

    private SceneObject(string name, SceneObject? parent, Transform? transform, bool isTemplate)
    {
        Name = name;
        Number = ++_lastNumber;
        IsTemplate = isTemplate;
        Transform = transform ?? new Transform();
        Transform.Attach(this);
        Exists = true;
        RefuseDestroyed(parent);
        _parent = parent;
        parent?._children.Add(this);
        if (parent == null && !isTemplate) World.AddRoot(this);
    }

    public string Name { get; set; }

    /// <summary>Number of the object, unique in this run of the program and never 0.</summary>
    public int Number { get; }

    public Transform Transform { get; }

    /// <summary>Layer from 0 to 31, by which cameras and searches choose objects.</summary>
    public int Layer { get; set; }

    public bool IsTemplate { get; }

    /// <summary>False from the end of the frame in which the object was destroyed.</summary>
    public bool Exists { get; private set; }

    /// <summary>Whether the object is visible: its own flag and those of all its parents are on. Never true in a template.</summary>
    public bool IsActive { get; private set; }

    /// <summary>The object's own visibility flag. The callbacks for showing and hiding run inside the assignment.</summary>
    public bool ActiveSelf
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf == value) return;
            _activeSelf = value;
            Transform.OnTreeChanged();
            UpdateActive();
        }
    }

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    public SceneObject? Parent
    {
        get => _parent;
        set => SetParent(value);
    }

    public SceneObject Root => _parent?.Root ?? this;

    /// <summary>Names from the root down, separated by slashes.</summary>
    public string Path => _parent == null ? Name : _parent.Path + "/" + Name;

    /// <summary>Index among the parent's children. Later children are drawn over earlier ones.</summary>
    public int SiblingIndex
    {
        get => _parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (_parent == null || !Exists) return;
            _parent._children.Remove(this);
            _parent._children.Insert(Math.Clamp(value, 0, _parent._children.Count), this);
            Transform.OnTreeChanged();
            _parent.ChildrenChanged?.Invoke();
        }
    }

    /// <summary>Raised when children are added, removed or reordered.</summary>
    public event Action? ChildrenChanged;

    /// <summary>Creates the root of a template. Everything that is put below it belongs to the template.</summary>
    public static SceneObject NewTemplate(string name, Transform? transform = null) => new(name, null, transform, true);

    public void SetParent(SceneObject? parent, bool keepsWorldPlace = false)
    {
        if (parent == _parent || !Exists) return;
        RefuseDestroyed(parent);
        if (IsTemplate != (parent?.IsTemplate ?? IsTemplate)) throw new InvalidOperationException($"{Path}: templates and live objects don't mix");
        for (var above = parent; above != null; above = above._parent)
            if (above == this) throw new InvalidOperationException($"{Path} can't stand below itself");

        var (position, rotation) = keepsWorldPlace ? (Transform.WorldPosition, Transform.WorldRotation) : default;
        var former = _parent;
        if (former != null) former._children.Remove(this);
        else if (!IsTemplate) World.RemoveRoot(this);
        _parent = parent;
        if (parent != null) parent._children.Add(this);
        else if (!IsTemplate) World.AddRoot(this);
        Transform.OnTreeChanged();
        if (keepsWorldPlace) (Transform.WorldRotation, Transform.WorldPosition) = (rotation, position);
        former?.ChildrenChanged?.Invoke();
        parent?.ChildrenChanged?.Invoke();
        UpdateActive();
        if (IsActive) WorldLane.Move(this, former);
    }

    /// <summary>Adds a component to the object. On a live object it is created at once, and enabled if the object is visible.</summary>
    public T Add<T>(T component) where T : Component
    {
        Place(component);
        component.Reset();
        if (IsTemplate || !_isAlive) return component;
        component.Create();
        component.Refresh();
        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Returns the first component of that type on this object; null if there is none. The type can be an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found && component.Exists) return found;
        return null;
    }

    /// <summary>Returns the component of that type on this object or the nearest one above it.</summary>
    public T? GetAbove<T>(bool includeHidden = true) where T : class
    {
        for (var o = this; o != null; o = o._parent)
            if ((includeHidden || o.IsActive) && o.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Returns the component of that type on this object or the first one below it, in the order of the tree.</summary>
    public T? GetBelow<T>(bool includeHidden = true) where T : class
    {
        if (!includeHidden && !_activeSelf) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in _children)
            if (child.GetBelow<T>(includeHidden) is { } found) return found;
        return null;
    }

    /// <summary>Returns all components of that type on this object and below it, in the order of the tree.</summary>
    public List<T> AllBelow<T>(bool includeHidden = true) where T : class
    {
        var found = new List<T>();
        Collect(found, includeHidden);
        return found;
    }

    /// <summary>Returns the child of that name, or an object further down by a path of names with slashes.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var name in path.AsSpan().Split('/'))
        {
            at = at.FindChild(path.AsSpan(name));
            if (at == null) return null;
        }
        return at;
    }

    /// <summary>Destroys the object at the end of the frame, or after a number of seconds in game time.</summary>
    public void Destroy(double afterSeconds = 0) => World.Destroy(this, afterSeconds);

    /// <summary>Removes all children at once, so that counts and layout are right, and destroys them at the end of the frame.</summary>
    public void DestroyChildren()
    {
        foreach (var child in _children.ToArray())
        {
            child.ActiveSelf = false;
            child.SetParent(null);
            child.Destroy();
        }
    }

    public override string ToString() => Path;

    /// <summary>Creates an object whose callbacks wait until <see cref="Live"/>, so that a whole tree can be built first.</summary>
    internal static SceneObject NewDormant(string name, SceneObject? parent, Transform? transform) =>
        new(name, parent, transform, parent is { IsTemplate: true });

    /// <summary>Adds a component without any callback.</summary>
    internal void Place(Component component)
    {
        if (!Exists) throw new InvalidOperationException($"{Name} is destroyed: no component can be put on it");
        _components.Add(component);
        component.Attach(this);
        Transform.OnTreeChanged();
    }

    /// <summary>Creates all components of this object and below it, then enables those that are visible; parents first.</summary>
    internal void Live()
    {
        Transform.OnTreeChanged();
        var components = new List<Component>();
        Wake(components);
        foreach (var component in components) component.Create();
        foreach (var component in components) component.Refresh();
        _parent?.ChildrenChanged?.Invoke();
    }

    internal void End()
    {
        if (!Exists) return;
        var components = AllBelow<Component>();
        foreach (var component in components) component.Halt();
        EndTree();
        // Objects that a callback has moved out of the tree continue.
        foreach (var component in components) component.Refresh();
    }

    private static void RefuseDestroyed(SceneObject? parent)
    {
        if (parent is { Exists: false }) throw new InvalidOperationException($"{parent.Name} is destroyed: no child can be put under it");
    }

    private void EndTree()
    {
        // Components and children that the callbacks have created are destroyed, too.
        for (int ended = 0; ended < _components.Count || _children.Count > 0;)
        {
            if (ended < _components.Count) _components[ended++].End();
            else _children[0].EndTree();
        }
        Exists = false;
        IsActive = false;
        if (_parent is { Exists: true } parent)
        {
            parent._children.Remove(this);
            Transform.OnTreeChanged();
            parent.ChildrenChanged?.Invoke();
        }
        if (_parent == null) World.RemoveRoot(this);
    }

    internal void Forget(Component component) => _components.Remove(component);

    private SceneObject? FindChild(ReadOnlySpan<char> name)
    {
        foreach (var child in _children)
            if (child.Exists && name.SequenceEqual(child.Name)) return child;
        return null;
    }

    private void Wake(List<Component> components)
    {
        if (_isAlive) return;
        _isAlive = true;
        IsActive = _activeSelf && (_parent?.IsActive ?? true);
        components.AddRange(_components);
        foreach (var child in _children) child.Wake(components);
    }

    private void UpdateActive()
    {
        if (IsTemplate || !_isAlive || !Exists) return;
        if (IsActive == (_activeSelf && (_parent?.IsActive ?? true))) return;
        // The whole subtree has its new state before the first callback; each callback may change it again.
        var changed = new List<Component>();
        Spread(changed);
        foreach (var component in changed)
        {
            component.Refresh();
            if (!component.Owner.IsActive) component.StopRoutines();
        }
    }

    private void Spread(List<Component> changed)
    {
        bool active = _activeSelf && (_parent?.IsActive ?? true);
        if (active == IsActive) return;
        IsActive = active;
        changed.AddRange(_components);
        foreach (var child in _children) child.Spread(changed);
    }

    private void Collect<T>(List<T> found, bool includeHidden) where T : class
    {
        if (!Exists || (!includeHidden && !_activeSelf)) return;
        foreach (var component in _components)
            if (component is T t && component.Exists) found.Add(t);
        foreach (var child in _children) child.Collect(found, includeHidden);
    }
}
