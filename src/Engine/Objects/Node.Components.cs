namespace Verdanova.Engine;

public sealed partial class Node
{
    public IReadOnlyList<Component> Components => components;

    internal List<Component> ComponentList => components;

    /// <summary>Adds a new component to the object. Its OnCreate and OnEnable are called before this method returns.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        components.Add(component);
        component.Attach(this);
        return component;
    }

    internal bool Remove(Component component) => components.Remove(component);

    /// <summary>
    /// Returns the first component of a type (a class or an interface) on this object, or null if there is none.
    /// </summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Returns the first component of a type on this object, or else on the nearest parent that has one.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Returns the first component of a type on this object or below it, searching depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Returns all components of a type on this object and below it, depth first.</summary>
    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    internal void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        if (!includeInactive && !IsActive) return;
        foreach (var component in components)
            if (component is T match) found.Add(match);
        foreach (var child in children) child.Collect(found, includeInactive);
    }

    /// <summary>Returns the first object with a name: this one, or one below it, searching depth first.</summary>
    public Node? Find(string name, bool includeInactive = true)
    {
        if (!includeInactive && !IsActive) return null;
        if (Name == name) return this;
        foreach (var child in children)
            if (child.Find(name, includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Returns the active object at a path of child names, such as "SafeArea/HexField/leftButton".</summary>
    public Node? FindPath(ReadOnlySpan<char> path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
            if (child.IsActive && name.SequenceEqual(child.Name))
            {
                var found = slash < 0 ? child : child.FindPath(path[(slash + 1)..]);
                if (found != null) return found;
            }
        return null;
    }

    /// <summary>Returns a snapshot of this object and all objects below it, depth first.</summary>
    public List<Node> DescendantsAndSelf(bool includeInactive = true)
    {
        var found = new List<Node>();
        Collect(this);
        return found;

        void Collect(Node node)
        {
            if (!includeInactive && !node.IsActive) return;
            found.Add(node);
            foreach (var child in node.children) Collect(child);
        }
    }
}
