/*
 * Reads each YAML tree into a BHTree, checks what its conditions ask and writes it serialized
 * under its file name. After all trees, CheckFlows reads the compiled scene flows and makes sure
 * that the tree each one names has a source file.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using GameLogic;
using Gravenmoor.Content.Yaml;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Steps;

/// <summary>Behaviour trees that make floors: content/scene_trees/NAME.yaml. Runs after the databases, whose scene flows name them.</summary>
public sealed class SceneTreeStep : ContentStep
{
    public override string[] Inputs => ["scene_trees", "databases/" + SceneFlowDatabase.resPath];

    public override void Run(ContentContext context)
    {
        foreach (var file in context.Files("scene_trees", "*.yaml"))
        {
            // A file that is no mapping, a record that is no BHTree and a tree with a null root
            // all end in the same message.
            if (YamlFile.Load(context, file) is YamlMappingNode root && new RecordReader(context, file).Read(root, typeof(BHTree)) is BHTree { root: not null } tree)
            {
                // Only reports; the tree is written even if a variable is asked wrongly.
                CheckVariables(context, file, tree);
                context.Write(BHTree.ResourceRoot + Path.GetFileNameWithoutExtension(file), ContentSerializer.Write(tree));
            }
            else
            {
                context.Error(file, 1, "a tree has a root");
            }
        }

        CheckFlows(context);
    }

    /// <summary>Half of what a tree can ask is asked for a kind of room, and the other half is not.</summary>
    private static void CheckVariables(ContentContext context, string file, BHTree tree)
    {
        // Looks at every node, since a condition may sit at any depth.
        foreach (var node in WithChildren(tree.root))
        {
            (IntParams Param, bool IsTyped)[] asked = node switch
            {
                CheckVar check => [(check.param, check.isParamTyped)],
                CheckVarToVar check => [(check.param1, check.isParam1Typed), (check.param2, check.isParam2Typed)],
                _ => [],
            };
            // Getting back another parameter than the one put in means that the flag does not fit.
            // The message names what would be right: a typed question that fails is told
            // "without".
            foreach (var (param, isTyped) in asked.Where(static it => ConditionHelper.CheckVarBindTyped(it.Param, it.IsTyped) != it.Param))
            {
                context.Error(file, 1, $"{param} is asked {(isTyped ? "without" : "with")} a kind of room");
            }
        }
    }

    /// <summary>
    /// The node itself comes first, then each child with all that is below it; a leaf gives just
    /// itself.
    /// </summary>
    private static IEnumerable<BHNode> WithChildren(BHNode node) => node.Children.SelectMany(WithChildren).Prepend(node);

    private static void CheckFlows(ContentContext context)
    {
        // Comes from the compiled database and not from its YAML, hence the need to run after the
        // databases.
        var flows = ContentSerializer.Read<DataCollection<SceneFlowData>>(context.Read(Database.ResourceRoot + SceneFlowDatabase.resPath), SceneFlowDatabase.resPath);
        foreach (var (id, flow) in flows.objects)
        {
            // A flow without a behaviour gives null here, which makes the file name just ".yaml",
            // so it is looked up and reported like a wrong name.
            var tree = flow.behaviour?.chooseSceneTypesBehaviourPath;
            if (!File.Exists(Path.Combine(context.Source, "scene_trees", tree + ".yaml")))
            {
                context.Error(Path.Combine(context.Source, "databases", SceneFlowDatabase.resPath), 1, $"scene flow {id}: there is no tree {tree}");
            }
        }
    }
}
