namespace Verdanova.Engine;

public sealed partial class Node
{
    public IReadOnlyList<Component> Components => components;

    internal List<Component> ComponentList => components;

    /// <summary>Gives the object a new component, whose "created" and "enabled" steps run inside this call.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        components.Add(component);
        component.Attach(this);
        return component;
    }

    internal bool Remove(Component component) => components.Remove(component);

    /// <summary>The first component of a kind (a class or an interface) on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of a kind on this object or the nearest parent that has one.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first component of a kind on this object or below, depth first.</summary>
    public T? GetBelow<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetBelow<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>All components of a kind on this object and below, depth first.</summary>
    public List<T> GetAllBelow<T>(bool includeInactive = false) where T : class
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

    /// <summary>The first object of this name, this one first, then depth first below it.</summary>
    public Node? Find(string name, bool includeInactive = true)
    {
        if (!includeInactive && !IsActive) return null;
        if (Name == name) return this;
        foreach (var child in children)
            if (child.Find(name, includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>The active object that a path of child names leads to: "SafeArea/HexField/leftButton".</summary>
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

    /// <summary>This object and all below it, depth first, as they are at this moment.</summary>
    public List<Node> Tree(bool includeInactive = true)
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
