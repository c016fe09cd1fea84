namespace Verdanova.Engine;

public sealed partial class Node
{
    public IReadOnlyList<Component> Components => components;

    internal List<Component> ComponentList => components;

    /// <summary>
    /// Adds a new component to the node and calls its OnCreate. If the node is active, OnEnable is called, too.
    /// </summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        components.Add(component);
        component.Attach(this);
        return component;
    }

    internal bool Remove(Component component) => components.Remove(component);

    /// <summary>
    /// Returns the first component of a type on this node, or null if there is none. The type can be a class or an interface.
    /// </summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found) return found;
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>
    /// Returns the first component of a type, searching this node and then its ancestors. Null if there is none.
    /// </summary>
    public T? GetInParents<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
        {
            if (node.Get<T>() is { } found) return found;
        }
        return null;
    }

    /// <summary>
    /// Returns the first component of a type on this node or below it, searching depth first. Null if there is none.
    /// </summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return null;
        if (Get<T>() is { } own) return own;

        foreach (var child in children)
        {
            if (child.GetInChildren<T>(includeInactive) is { } found) return found;
        }
        return null;
    }

    /// <summary>Returns all components of a type on this node and below it, in depth-first order.</summary>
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
        {
            if (component is T match)
                found.Add(match);
        }
        foreach (var child in children)
            child.Collect(found, includeInactive);
    }

    /// <summary>
    /// Returns the first node with a name, searching this node and everything below it depth first. Null if there is none.
    /// </summary>
    public Node? Find(string name, bool includeInactive = true)
    {
        if (!includeInactive && !IsActive) return null;
        if (Name == name) return this;

        foreach (var child in children)
        {
            if (child.Find(name, includeInactive) is { } found) return found;
        }
        return null;
    }

    /// <summary>
    /// Returns the node at a path below this one, such as "SafeArea/HexField/leftButton", or null if there is none. Inactive
    /// nodes are ignored.
    /// </summary>
    public Node? FindPath(ReadOnlySpan<char> path)
    {
        var slash = path.IndexOf('/');
        var isLastName = slash < 0;
        var name = isLastName ? path : path[..slash];
        foreach (var child in children)
        {
            if (!child.IsActive || !name.SequenceEqual(child.Name)) continue;
            if (isLastName) return child;

            // Several children can have the same name. The rest of the path may only exist below one of them.
            if (child.FindPath(path[(slash + 1)..]) is { } found) return found;
        }
        return null;
    }

    /// <summary>Returns a new list of this node and all nodes below it, in depth-first order.</summary>
    public List<Node> DescendantsAndSelf(bool includeInactive = true)
    {
        var found = new List<Node>();
        Collect(this);
        return found;

        void Collect(Node node)
        {
            if (!includeInactive && !node.IsActive) return;

            found.Add(node);
            foreach (var child in node.children)
                Collect(child);
        }
    }
}
