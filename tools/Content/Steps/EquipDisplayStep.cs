/*
 * Checks that the slots named by each look exist on the player's skeleton, then writes the looks
 * as JSON.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using Gravenmoor.Engine;

namespace Gravenmoor.Content.Steps;

/// <summary>content/equip_displays.yaml: which slots of a skeleton each look covers.</summary>
public sealed class EquipDisplayStep : ContentStep
{
    private const string Source = "equip_displays.yaml";

    public override string[] Inputs => [Source, "skeletons"];

    public override void Run(ContentContext context)
    {
        var file = Path.Combine(context.Source, Source);
        try
        {
            var rows = YamlText.Read<SortedDictionary<int, string[]>>(File.ReadAllText(file));
            // Reads the compiled skeleton and not its YAML, so that has to be there before this
            // step runs.
            var known = SkeletonFile.Read(context.Read("Skeletons/player")).SlotNames;
            // Except drops duplicates: a wrong slot used by five looks is reported once.
            foreach (var unknown in rows.Values.SelectMany(static slots => slots).Except(known))
            {
                context.Error(file, 1, $"an agent has no slot {unknown}");
            }

            // Ids and objects are matched by position. Both come from the same sorted dictionary,
            // so rows 7 and 3 give ids [3, 7] with the looks in that order too.
            var looks = rows.Values.Select(slots => new { data = slots.Select(slot => new { slotName = slot }) });
            context.Write("EquipDisplay/equip_display_data", JsonSerializer.SerializeToUtf8Bytes(new { ids = rows.Keys, objects = looks }));
        }
        catch (FormatException e)
        {
            context.Error(file, 1, e.Message);
        }
    }
}
