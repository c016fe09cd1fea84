namespace Verdanova.Game;

/// <summary>Tells others when a motion begins and ends.</summary>
public sealed class AnimationCanvas : Component
{
    public List<Action> OnAnimationStarted = [], OnAnimationStopped = [];

    public void AnimationStarted() => OnAnimationStarted.ForEach(static action => action());
    public void AnimationStopped() => OnAnimationStopped.ForEach(static action => action());
}
