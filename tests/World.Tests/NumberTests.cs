using System;
using System.Numerics;
using CsCheck;
using Lockstead;
using Xunit;

namespace World.Tests;

public class NumberTests
{
    /// <summary>Raw values of every magnitude, not only huge ones.</summary>
    private static readonly Gen<long> raws = Gen.Select(Gen.Long, Gen.Int[0, 62], (value, shift) => value >> shift);

    [Theory]
    [InlineData(1, 10, 429496730)]
    [InlineData(1, 3, 1431655765)]
    [InlineData(-1, 3, -1431655765)]
    [InlineData(5, 0, -4294967296)]
    [InlineData(0, 0, -4294967296)]
    [InlineData(180, 1, 773094113280)]
    public void QuotientsHaveTheirReferenceValues(int a, int b, long raw) => Assert.Equal(raw, ((FP)a / b).RawValue);

    /// <summary>Shares of single precision and quotients, which miss whole numbers to either side.</summary>
    [Theory]
    [InlineData(0.29f, 100, 29, 29)]
    [InlineData(0.7f, 1000, 700, 700)]
    [InlineData(1.1f, 10, 11, 11)]
    [InlineData(1f / 3, 300, 100, 100)]
    [InlineData(0.25f, 10, 2, 3)]
    [InlineData(-0.7f, 10, -7, -7)]
    [InlineData(-0.25f, 10, -3, -2)]
    public void WholePointsOfShares(float share, int all, int down, int up) => Assert.Equal((down, up), (LSMath.Whole((FP)all * share), LSMath.WholeUp((FP)all * share)));

    [Fact]
    public void ProductsAreTheFloorOfTheExactProduct() => Gen.Select(raws, raws).Sample((a, b) =>
        (FP.FromRaw(a) * FP.FromRaw(b)).RawValue == (long)(ulong)(((BigInteger)a * b >> 32) & ulong.MaxValue), iter: 100_000);

    [Fact]
    public void QuotientsAreRoundedHalfAwayFromZero() => Gen.Select(raws, raws).Sample((a, b) =>
    {
        if (b == 0)
        {
            return;
        }

        var magnitude = ((BigInteger.Abs(a) << 33) / BigInteger.Abs(b) + 1) >> 1;
        var negative = a < 0 != b < 0;
        var expected = magnitude > long.MaxValue ? (negative ? FP.MinValue : FP.MaxValue) : FP.FromRaw((long)(negative ? -magnitude : magnitude));
        Assert.Equal(expected, FP.FromRaw(a) / FP.FromRaw(b));
    }, iter: 200_000);

    [Fact]
    public void ExtremeQuotientsSaturate()
    {
        long[] edges = [long.MinValue, long.MinValue + 1, -FP.ONE, -1, 1, FP.HALF, FP.ONE - 1, FP.ONE, FP.ONE + 1, long.MaxValue - 1, long.MaxValue];
        foreach (var a in edges)
        {
            foreach (var b in edges)
            {
                var exact = (double)a / b;
                var quotient = (FP.FromRaw(a) / FP.FromRaw(b)).AsDouble();
                Assert.Equal(Math.Clamp(exact, -2147483648d, 2147483648d), quotient, Math.Abs(exact) * 1e-9 + 1e-9);
            }
        }
    }

    [Fact]
    public void RootsAreTheNearest() => raws.Sample(raw =>
    {
        var value = (BigInteger)(raw & long.MaxValue);
        var root = (BigInteger)FP.Sqrt(FP.FromRaw((long)value)).RawValue;
        var rest = (value << 32) - root * root;
        Assert.True(rest > -root || value == 0);
        Assert.True(rest <= root);
    }, iter: 200_000);

    [Fact]
    public void FunctionsGiveTheirReferenceValues()
    {
        (FP value, long raw)[] cases =
        [
            (FP.Sqrt(2), 6074001000), (FP.Sqrt(FP.FromRaw(1)), 65536), (FP.Sqrt(0), 0),
            (FP.Sin(0), 0), (FP.Sin(1), 3614238621), (FP.Sin(FP.PiOver2), FP.ONE), (FP.Sin(FP.Pi), 0), (FP.Sin(-FP.PiOver2), -FP.ONE),
            (FP.Cos(0), FP.ONE), (FP.Cos(1), 2320349814),
            (FP.Acos(0), FP.PI_OVER_2), (FP.Acos(1), 0), (FP.Acos(-1), FP.PI), (FP.Acos(2), 0), (FP.Acos(FP.Half), 4498064720),
            (FP.Atan2(0, 0), 0), (FP.Atan2(1, 0), FP.PI_OVER_2), (FP.Atan2(0, -1), FP.PI), (FP.Atan2(1, 1), 3391075653),
            (FP.EN1, 429496730), (FP.EN4, 429497), (FP.EN8, 43), (FP.Deg2Rad, 74961321), (FP.Rad2Deg, 246083499217), (FP.LutInterval, 17586767410711),
            (FP.Round(2.5f), 2 * FP.ONE), (FP.Round(3.5f), 4 * FP.ONE), (FP.Round(-2.5f), -2 * FP.ONE), (FP.Round(-1.5f), -2 * FP.ONE),
            (FP.Ceiling(-1.5f), -FP.ONE), (FP.Floor(-1.5f), -2 * FP.ONE),
            (-FP.NaN, FP.MaxValue.RawValue), (FP.Abs(FP.NaN), FP.MaxValue.RawValue), (FP.NaN % FP.FromRaw(-1), 0), ((FP)5 % 0, 5 * FP.ONE),
            (0.1f, 429496736), (float.NaN, 0), (float.PositiveInfinity, long.MaxValue), (1e30, long.MaxValue), (-1e30, long.MinValue),
        ];
        for (var i = 0; i < cases.Length; i++)
        {
            Assert.Equal((i, cases[i].raw), (i, cases[i].value.RawValue));
        }

        Assert.Throws<ArgumentOutOfRangeException>("x", () => FP.Sqrt(-1));
    }

    /// <summary>The stored tables against the platform's functions, which are at most one unit off.</summary>
    [Fact]
    public void TablesHoldTheFunctions()
    {
        for (var i = 0; i < FP.LUT_SIZE; i++)
        {
            Assert.InRange(FP.Sin(FP.FromRaw((long)(i * Math.PI / 2 / (FP.LUT_SIZE - 1) * FP.ONE))).RawValue - Math.Sin(i * Math.PI / 2 / (FP.LUT_SIZE - 1)) * FP.ONE, -1.01, 0.01);
            var cosine = (float)i / (FP.LUT_SIZE - 1);
            Assert.InRange(FP.Acos(cosine).AsDouble() - Math.Acos(cosine), -0.02, 0.001);
        }
    }

    [Fact]
    public void PowersAreExactWhereTheyCanBe()
    {
        Assert.Equal([1024, 2, 27, -8, 1, 0, 0], new[]
        {
            LSMath.Pow(2, (FP)10), LSMath.Pow(4, FP.Half), LSMath.Pow(9, (FP)1.5f), LSMath.Pow(-2, (FP)3), LSMath.Pow(0, FP.Zero), LSMath.Pow(0, FP.One), LSMath.Pow(-2, FP.Half),
        });
        Gen.Select(Gen.Double[1e-3, 1000], Gen.Double[-3, 3]).Sample((x, y) =>
        {
            var (a, b) = ((FP)x, (FP)y);
            var expected = Math.Pow(a.AsDouble(), b.AsDouble());
            Assert.Equal(expected, LSMath.Pow(a, b).AsDouble(), expected * 1e-12 + 3e-10);
        });
    }

    [Fact]
    public void AnglesHaveTheirReferenceValues()
    {
        var (right, up, left) = (LSVector2.right, LSVector2.up, LSVector2.left);
        (FP value, long raw)[] cases =
        [
            (LSVector2.Angle(right, up), 386547056639), (LSVector2.Angle(right, left), 773094113279), (LSVector2.Angle(up, up), 0),
            (LSVector2.AngleWithAxis(right, up), 386547056640), (LSVector2.AngleWithAxis(up, right), -386547056639), (LSVector2.AngleWithAxis(right, left), -773094113279),
            (LSVector2.MoveDegree(up, false), 386547056639), (LSVector2.MoveDegree(up, true), 1159641169921), (LSVector2.MoveDegree(LSVector2.down, false), 1159641169921),
            (LSVector2.MoveDegree(LSVector2.zero, true), 0), (LSMath.Pow(2, 10), 1024 * FP.ONE), (LSMath.Clamp((FP)5, 10, 0), 10 * FP.ONE), (LSMath.Clamp(5, 10, 0), 0),
        ];
        for (var i = 0; i < cases.Length; i++)
        {
            Assert.Equal((i, cases[i].raw), (i, cases[i].value.RawValue));
        }

        Assert.Equal(LSVector2.zero, LSVector2.zero.normalized);
        Assert.Equal(right, LSVector2.Projection(right, LSVector2.zero));
    }

    [Fact]
    public void EveryDirectionHasAHeading()
    {
        for (var degree = 0; degree < 360; degree++)
        {
            for (var part = 0; part < 100; part++)
            {
                var (sin, cos) = Math.SinCos((degree + part / 100d) * Math.PI / 180);
                Assert.InRange(LSVector2.MoveDegree(new LSVector2((FP)cos, (FP)sin), false).AsDouble(), Math.Max(0, degree - 1.5), Math.Min(360, degree + 2.5));
            }
        }
    }
}
