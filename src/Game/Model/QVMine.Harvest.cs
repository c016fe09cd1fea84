namespace Verdanova.Game;

public sealed partial class QVMine
{
    public static double researchPriceforResource(QVMineResource resource) => (int)resource * 2000;
    public static string nameForResource(QVMineResource resource) => throw new NotImplementedException();
    public string name() => throw new NotImplementedException();
    public string fullName() => throw new NotImplementedException();
    public double heightAboveSeaLevel() => throw new NotImplementedException();
    public void clearValueCaches() => throw new NotImplementedException();
}
