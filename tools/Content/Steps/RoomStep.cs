using System.Linq;
using GameLogic;
using Gravenmoor.Content.Rooms;

namespace Gravenmoor.Content.Steps;

/// <summary>Rooms: content/rooms/NAME.txt becomes the room's scene data, its path map and what its display draws.</summary>
public sealed class RoomStep : ContentStep
{
    public override string[] Inputs => ["rooms", "templates", "databases", "tables"];

    public override void Run(ContentContext context)
    {
        var references = new RoomReferences(
            Read<AllPrefabData>(context, PrefabDataManager.ResourcePath),
            Read<DataCollection<GroundMaterial>>(context, Database.ResourceRoot + GroundMaterialDatabase.resPath));
        foreach (var file in context.Files("rooms", "*.txt"))
        {
            var room = RoomSource.Read(context, file);
            if (room.Name == null)
            {
                continue;
            }

            var compiler = new RoomCompiler(context, room, references);
            var data = compiler.Compile();
            context.Write("BuildScenesData/" + data.scenename, ContentSerializer.Write(data));
            if (room.Height > 0)
            {
                context.Write("BuildScenesCollisionData/" + data.scenename, RoomMap.Write(room, compiler.Grounds, []));
            }
        }
    }

    private static T Read<T>(ContentContext context, string resource) => ContentSerializer.Read<T>(context.Read(resource), resource);
}
