namespace Lockstead;

public static partial class LSMath
{
    private static readonly FP hair = 0.001f;

    public static readonly FP Pi = FP.Pi;
    public static readonly FP PiOver2 = FP.PiOver2;
    public static readonly FP Epsilon = FP.Epsilon;
    public static readonly FP Deg2Rad = FP.Deg2Rad;
    public static readonly FP Rad2Deg = FP.Rad2Deg;

    public static FP Max(FP a, FP b) => a <= b ? b : a;

    public static int Max(int a, int b) => a <= b ? b : a;

    public static FP Min(FP a, FP b) => a >= b ? b : a;

    public static int Min(int a, int b) => a >= b ? b : a;

    /// <summary>The lower limit wins when the limits are crossed.</summary>
    public static FP Clamp(FP value, FP min, FP max)
    {
        value = value > max ? max : value;
        return value < min ? min : value;
    }

    /// <summary>The upper limit wins when the limits are crossed.</summary>
    public static int Clamp(int value, int min, int max) => value >= max ? max : value <= min ? min : value;

    public static FP Clamp01(FP value) => Clamp(value, FP.Zero, FP.One);

    public static FP Abs(FP value) => FP.Abs(value);

    public static int Sign(FP value) => FP.Sign(value);

    public static FP Round(FP value) => FP.Round(value);

    /// <summary>
    /// The one way from a share of something to whole points. Quotients, differences and single precision miss a whole
    /// number by a hair; what lacks no more than that counts as whole.
    /// </summary>
    public static int Whole(FP value) => (value + hair).AsInt();

    /// <summary>The same, where parts of a point are given in full.</summary>
    public static int WholeUp(FP value) => Ceiling(value - hair).AsInt();

    /// <summary>What part is of all, rounded as shares in content are, so that 30 of 100 equals a written .3.</summary>
    public static FP Share(int part, int all) => all < 1 ? FP.Zero : FP.FromRaw((((long)part << FP.FRACTIONAL_PLACES) + all - 1) / all);

    public static FP Ceiling(FP value) => FP.Ceiling(value);

    public static FP Sqrt(FP value) => FP.Sqrt(value);

    public static FP Sin(FP value) => FP.Sin(value);

    public static FP Cos(FP value) => FP.Cos(value);

    public static FP Asin(FP value) => FP.Asin(value);

    public static FP Distance(FP a, FP b) => FP.Abs(a - b);

    public static FP Lerp(FP a, FP b, FP t) => a + (b - a) * t;

    public static FP Pow(FP x, uint n)
    {
        var result = FP.One;
        for (uint i = 0; i < n; i++)
        {
            result *= x;
        }

        return result;
    }

    public static FP Pow(FP x, int n) => Pow(x, (uint)n);
}
