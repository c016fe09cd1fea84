namespace Verdanova.Game;

/// <summary>Notifies listeners when an animation starts and stops.</summary>
public sealed class AnimationCanvas : Component
{
    public List<Action> OnAnimationStarted = [], OnAnimationStopped = [];

    public void AnimationStarted() => OnAnimationStarted.ForEach(static action => action());
    public void AnimationStopped() => OnAnimationStopped.ForEach(static action => action());
}
