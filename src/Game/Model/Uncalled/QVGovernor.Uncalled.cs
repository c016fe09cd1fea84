namespace Verdanova.Game;

public sealed partial class QVGovernor
{
    public float ModifierForEffectAndValue(string effect, double value) => ModifierForEffectAndValue(Effects.Of(effect), value);
}
