/*
 * Makes the game's components, value readers, layout folders and template sources known to the
 * engine's tables, through the one call to Register. Template folders are registered with a
 * function that turns the requested path into the one to read.
 */
using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The game's own components that display templates may use.</summary>
public static class GameComponents
{
    public static void Register()
    {
        ComponentTable.RegisterAll(typeof(GameComponents).Assembly);
        Layouts.RegisterFolder("Portrait_UI_Prefabs");
        Layouts.RegisterFolder("MobileUI");
        Layouts.RegisterFolder("Landscape");

        // Records name their displays by build path, items and chips by kind; all are written in content/displays.
        Templates.RegisterFolder("BuildResources", static path => TemplateReader.Read(path["BuildResources/".Length..]));
        // Nothing is cut off here, only put in front: Templates/Coin is read as
        // Displays/Templates/Coin.
        Templates.RegisterFolder("Templates", static path => TemplateReader.Read("Displays/" + path));
        HintNumberTemplates.Register();
        FlyingSoulTemplates.Register();
        MonsterTemplates.Register();
        // Turns template text into a sound parameter; an unknown name fails with a FormatException
        // while it is read, not later when it should play.
        ComponentTable.RegisterValue(static text =>
            Sound.Exists(text) ? new PlayFmodSoundParam { name = text } : throw new FormatException("there is no such sound"));
        ComponentTable.RegisterValue(UI.PortraitMainMenuTutorialStep.ReadSteps);
        ComponentTable.Register<WorldCanvas>();
        ComponentTable.Register<AutoDestroy>();
        ComponentTable.Register<SkeletonEffect>();
        ComponentTable.Register<AutoDestroyByPositon>();
        ComponentTable.Register<ResetTransform>();
        ComponentTable.Register<AddForce2D>();
        ComponentTable.Register<ProgressBar>();
        ComponentTable.Register<SpriteAnimation2D>();
        ComponentTable.Register<PlayFmodSound>();
        ComponentTable.Register<PewterTools.Audio.PlaySound>();
    }
}
