namespace GameLogic;

/// <summary>Where an effect is drawn relative to the unit that it is on.</summary>
public enum EffectDisplayType
{
    None = 0,
    Front = 1,
    Behind = 2,
}

/// <summary>A visual effect; its sound has the same id.</summary>
public class EffectData : IDatabaseItem
{
    /// <summary>Seconds after which the effect goes by itself.</summary>
    public float forceDestroyDelay;

    public string name;

    /// <summary>Least time in seconds between two showings on the same body.</summary>
    public float interval;

    public EffectDataExtension data;
    public OptimizedSortedDictionary<string, EffectDataExtension> specifiedLanguageData = new();

    public virtual int DataId { get; set; }

    public EffectFinalResult Get(LSVector2 dir)
    {
        var variant = specifiedLanguageData.TryGetValue(Services.Text.Language, out var special) ? special : data;
        return variant?.Get(dir) ?? default;
    }

    public HashSet<string> GetCacheResourcePath()
    {
        var paths = new HashSet<string>(data?.GetCacheResourcePath() ?? []);
        foreach (var variant in specifiedLanguageData.Values)
        {
            paths.UnionWith(variant.GetCacheResourcePath());
        }

        return paths;
    }
}

/// <summary>An effect as it is to be shown; the turn is in degrees.</summary>
public struct EffectFinalResult
{
    public string path;
    public EffectDisplayType displayOnUnit;
    public LSVector2 offset;
    public FP rotateDegree;
}

public abstract class EffectDataExtension
{
    public abstract EffectFinalResult Get(LSVector2 dir);

    public abstract string[] GetCacheResourcePath();
}

/// <summary>The same picture in every direction, turned along or not.</summary>
public class EffectDataExtSimple : EffectDataExtension
{
    public string path;
    public EffectDisplayType displayOnUnit;
    public bool rotateByDir;
    public LSVector2 offset;

    public override EffectFinalResult Get(LSVector2 dir) => new()
    {
        path = path,
        displayOnUnit = displayOnUnit,
        offset = rotateByDir && offset != LSVector2.zero ? MethodExtension.RotatePoint(offset, LSVector2.right, dir) : offset,
        rotateDegree = rotateByDir ? LSVector2.MoveDegree(dir, false) : FP.Zero,
    };

    public override string[] GetCacheResourcePath() => [path];
}

/// <summary>A picture for each facing.</summary>
public class EffectDataExtMulti : EffectDataExtension
{
    private static readonly FP halfQuarter = 45;

    public EffectMutiDataItem up;
    public EffectMutiDataItem down;
    public EffectMutiDataItem left;
    public EffectMutiDataItem right;

    public override EffectFinalResult Get(LSVector2 dir)
    {
        var item = Choose(dir);
        return new EffectFinalResult
        {
            path = item.path,
            displayOnUnit = item.displayOnUnit,
            offset = item.offset,
            rotateDegree = item.rotateDisplay ? LSVector2.AngleWithAxis(LSVector2.right, dir) : FP.Zero,
        };
    }

    public override string[] GetCacheResourcePath() => [up.path, down.path, left.path, right.path];

    private EffectMutiDataItem Choose(LSVector2 dir)
    {
        if (dir == LSVector2.zero)
        {
            return right;
        }

        if (LSVector2.Angle(dir, LSVector2.up) <= halfQuarter)
        {
            return up;
        }

        if (LSVector2.Angle(dir, LSVector2.down) <= halfQuarter)
        {
            return down;
        }

        return LSVector2.Angle(dir, LSVector2.right) < halfQuarter ? right : left;
    }
}

public struct EffectMutiDataItem
{
    public string path;
    public EffectDisplayType displayOnUnit;
    public bool rotateDisplay;
    public LSVector2 offset;
}

/// <summary>Keeps the names and times of all effects; the pictures of each are loaded on its first use.</summary>
public sealed partial class EffectDatabase
{
    public override EffectData LightRecord(EffectData record) => new()
    {
        forceDestroyDelay = record.forceDestroyDelay,
        name = record.name,
        interval = record.interval,
        specifiedLanguageData = record.specifiedLanguageData,
    };

    protected override void CopySampleData(int id, EffectData record)
    {
        if (record != null)
        {
            objects[id].data = record.data;
        }
    }

    protected override void ClearSampleInternal()
    {
        foreach (var item in objects.Values)
        {
            item.data = null;
        }
    }
}
