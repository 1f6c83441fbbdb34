using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What lies behind a door.</summary>
public enum DoorHint
{
    None,
    Choice,
    Rift,
    Boss,
}

/// <summary>The plate beside a door: how far the run has come, what comes next, and the count-down of a vote.</summary>
public sealed class DoorSign : Component
{
    private static readonly string[] numerals = ["I", "II", "III", "IV", "V"];

    /// <summary>The floor. The lessons have only one.</summary>
    public Label episodeNumber;
    public Label roomIndex;
    public Label countDown;
    public Image hint;

    /// <summary>One for each floor of the chapter, lit up to the current one.</summary>
    public Image[] lights;

    /// <param name="left">Beside the gate it hangs on the other side, where the reward has this one.</param>
    public static DoorSign Create(Transform door, Direction direction, bool left)
    {
        var canvas = new GameObject("sign", door).AddComponent<WorldCanvas>();
        canvas.Size = new Vector2(300, 120);
        canvas.Transform.LocalPosition = direction switch
        {
            // On the wall: above it lie the player's bars, and below the near wall the controls.
            Direction.Down => new Vector3(left ? -2.25f : 2.25f, 0.05f, 0),
            Direction.Up => new Vector3(-2.25f, 0.3f, 0),
            Direction.Right => new Vector3(1.9f, 2, 0),
            _ => new Vector3(-1.9f, 2, 0),
        };
        return Layouts.Create("world/door_sign", canvas.Content.Transform).GetComponent<DoorSign>();
    }

    public void ShowProgress(int room, int rooms, int episode, int episodes)
    {
        episodeNumber.GameObject.SetActive(GameLogic.GameManager.Instance.gameMode != GameLogic.GameManager.GameMode.Tutorial);
        episodeNumber.Text = numerals[Math.Clamp(episode, 1, numerals.Length) - 1];
        roomIndex.Text = StringPool.ConcatTwoInt(room, rooms);
        for (var i = 0; i < lights.Length; i++)
        {
            lights[i].GameObject.SetActive(i < episodes);
            lights[i].Color = i < episode ? Palette.Marigold : Palette.Dusk;
        }
    }

    public void ShowHint(DoorHint behind)
    {
        hint.GameObject.SetActive(behind != DoorHint.None);
        hint.Sprite = Sprites.Get(behind switch
        {
            DoorHint.Boss => "icons/flame",
            DoorHint.Rift => "icons/orbit",
            _ => "icons/split",
        });
    }

    public void ShowCountDown(int seconds)
    {
        countDown.Text = StringPool.GetCachedString(seconds);
        countDown.GameObject.SetActive(true);
    }

    public void HideCountDown() => countDown.GameObject.SetActive(false);
}
