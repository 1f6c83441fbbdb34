using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The display of each kind of monster: the common one with the kind's skeleton, unless it has a template of its own.</summary>
public static class MonsterTemplates
{
    private const string Folder = "Displays/monsters/";

    public static void Register() => Templates.RegisterFolder(Folder, Make);

    private static GameObject Make(string path)
    {
        if (Resources.Exists(path))
        {
            return TemplateReader.Read(path);
        }

        var obj = GameObject.Instantiate(Templates.Load("Displays/monster"));
        obj.Name = path[Folder.Length..];
        obj.GetComponentInChildren<SkeletonAnimation>(true).Data = SkeletonData.Load(obj.Name);
        return obj;
    }
}
