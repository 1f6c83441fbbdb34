using Lockstead;
using Xunit;

namespace World.Tests;

public class NumberTests
{
    [Theory]
    [InlineData(1, 10, 429496730)]
    [InlineData(1, 3, 1431655765)]
    [InlineData(-1, 3, -1431655765)]
    [InlineData(5, 0, -4294967296)]
    [InlineData(180, 1, 773094113280)]
    public void QuotientsRoundToTheNearest(int a, int b, long raw) => Assert.Equal(raw, ((FP)a / b).RawValue);

    [Fact]
    public void FunctionsGiveTheirReferenceValues()
    {
        Assert.Equal(6074001000, FP.Sqrt(2).RawValue);
        Assert.Equal(65536, FP.Sqrt(FP.FromRaw(1)).RawValue);
        Assert.Equal(3614238621, FP.Sin(1).RawValue);
        Assert.Equal(2320349814, FP.Cos(1).RawValue);
        Assert.Equal(4498064720, FP.Acos(FP.Half).RawValue);
        Assert.Equal(3391075653, FP.Atan2(1, 1).RawValue);
        Assert.Equal(246083499217, FP.Rad2Deg.RawValue);
        Assert.Equal(17586767410711, FP.LutInterval.RawValue);
        Assert.Equal(FP.MaxValue, FP.MaxValue / FP.Half);
        Assert.Equal(FP.MinValue, FP.MaxValue / -FP.Half);
        Assert.Equal(FP.FromRaw(429496736), (FP)0.1f);
        Assert.Equal(-1, (FP.FromRaw(-1) * FP.FromRaw(1)).RawValue);
        Assert.Equal(386547056640, LSVector2.AngleWithAxis(LSVector2.right, LSVector2.up).RawValue);
        Assert.Equal(-386547056639, LSVector2.AngleWithAxis(LSVector2.up, LSVector2.right).RawValue);
        Assert.Equal(-773094113279, LSVector2.AngleWithAxis(LSVector2.right, LSVector2.left).RawValue);
    }

    [Fact]
    public void RandomDrawsFollowTheSeed()
    {
        Assert.Equal(3499211612u, LSRandom.New(5489).genrand_int32());
        LSRandom.Init();
        int[] draws = [LSRandom.Range(0, 100), LSRandom.Range(0, 100), LSRandom.Range(0, 100), LSRandom.Range(0, 100), LSRandom.Range(0, 100)];
        Assert.Equal([22, 69, 62, 84, 31], draws);
        LSRandom.Init();
        Assert.Equal((FP)417 / 1000, LSRandom.Range(0f, 1f));
    }
}
