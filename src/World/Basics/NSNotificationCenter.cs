namespace Verdanova.World;

/// <summary>How the model tells the screen in view that something has changed: that screen shows it before the call returns.</summary>
public static class NSNotificationCenter
{
    public static event Action<string>? Posted;

    /// <summary>A name that concerns no screen in view does nothing.</summary>
    public static void postNotification(string notificationName)
    {
        try
        {
            Posted?.Invoke(notificationName);
        }
        catch (Exception error)
        {
            Log.Error(error, notificationName); // a screen that fails must not stop the world
        }
    }

    /// <summary>The object with the controller of the screen in view.</summary>
    public static Node? GetCurrentSceneController<T>() where T : Component
    {
        foreach (var root in Scenes.Roots)
            if (root.Get<T>() != null) return root;
        return null;
    }
}
