namespace Verdanova.World;

/// <summary>Lets the model notify the current screen of changes. The screen updates itself before the call returns.</summary>
public static class NSNotificationCenter
{
    public static event Action<string>? Posted;

    /// <summary>Notifies the current screen. Does nothing if the screen doesn't respond to this notification.</summary>
    public static void postNotification(string notificationName)
    {
        if (Sandbox.IsActive) return;

        try
        {
            Posted?.Invoke(notificationName);
        }
        catch (Exception error)
        {
            Log.Error(error, notificationName); // an error in a screen must not stop the world
        }
    }

    /// <summary>
    /// Returns the root object that holds the controller of the current screen. Null if the current screen has a different
    /// controller.
    /// </summary>
    public static Node? GetCurrentSceneController<T>() where T : Component
    {
        foreach (var root in Scenes.Roots)
        {
            if (root.Get<T>() != null) return root;
        }
        return null;
    }
}
