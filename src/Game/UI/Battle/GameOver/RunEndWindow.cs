using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Shows how a run ended. Nobody who still fights leaves it by accident: its buttons come after a while.</summary>
public abstract class RunEndWindow : UIWindowBase
{
    public float delayResponseTime = 3;
    public GameObject buttonGroup;

    /// <summary>Stands on the button that begins another run, where that takes stamina.</summary>
    [Optional] public GameObject restartCost;

    [Optional] public Button hallButton;
    [Optional] public Button againButton;

    private float elapseTime;

    protected bool IsReady => elapseTime >= delayResponseTime;

    /// <summary>The run led where the player's own map does not lead yet: his victory opens nothing there.</summary>
    protected static bool IsOfFriends => GameLogic.GameManager.Instance.IsOnline && LogicSceneChangeManager.Instance.Chapter > ChapterDataManager.Instance.GetFurthestChapter();

    /// <summary>The player sees the result.</summary>
    protected virtual bool IsSeen => window.isVisible;

    public void OnClickReturnToHall()
    {
        if (IsReady)
        {
            HIDelayEventCtrl.Instance.GoAlone();
            Leave();
        }
    }

    /// <summary>Whoever presses on without reading comes to what awaits him in the hall, and else into another run.</summary>
    public void MarkWay(bool toHall)
    {
        Mark(hallButton, toHall);
        Mark(againButton, !toHall);
        if (buttonGroup.ActiveSelf)
        {
            // The server's word came late.
            UIEvents.SelectFirst(buttonGroup);
        }

        static void Mark(Button button, bool isMain)
        {
            button.First = isMain;
            button.GetComponent<ClayPanel>().Kind = isMain ? "main" : "second";
            button.GetComponentInChildren<Label>(true).Color = isMain ? Palette.Ink : Palette.Bisque;
        }
    }

    /// <summary>Whoever has mastered a difficulty hears of the next; the hardest needs no words.</summary>
    protected static string HintAfter(GameDifficulty difficulty) => difficulty switch
    {
        _ when IsOfFriends => "GameOver_Hint_Helped",
        GameDifficulty.DifficultyEasy => "GameOver_Hint_Easy",
        GameDifficulty.DifficultyNormal => UIManager.Instance.OriginalMaxPassedDifficulity > (int)GameDifficulty.DifficultyEasy ? "GameOver_Hint_Normal" : "GameOver_Hint_Open",
        _ => null,
    };

    private static void Leave()
    {
        UIManager.Instance.CloseAll();
        if (HIDelayEventCtrl.Instance.IsJoiningLobby)
        {
            // The battle is left once it is sure where all meet again.
            UIManager.Instance.ShowNormalLoading(true, null);
            HIDelayEventCtrl.Instance.SetDelayJoinLobbyDoneAction(GameManager.Instance.ReturnToHall);
        }
        else
        {
            UIManager.Instance.ShowNormalLoading(true, GameManager.Instance.ReturnToHall);
        }
    }

    /// <summary>The same choices once more; those who play together meet in the hall for it. The server may refuse, then the result stays.</summary>
    public virtual void OnClickRestart()
    {
        if (IsReady && GameLogic.GameManager.Instance.IsOnline)
        {
            // Who is left alone may not have reached this chapter himself: a run of his own through it would bring him nothing.
            Leave();
        }
        else if (IsReady)
        {
            UIManager.Instance.StartSinglePlayerPrepare(
                static _ =>
                {
                    UIManager.Instance.CloseAll();
                    if (GameLogic.GameManager.Instance.IsKept)
                    {
                        // He may have borrowed a weapon while this run waited.
                        WeaponTickets.Lend(GameManager.Instance.HallToGame);
                    }
                    else
                    {
                        GameManager.Instance.HallToGame();
                    }
                },
                null);
        }
    }

    protected void HideButtons()
    {
        // Nobody is left to do what a hint of the fight says; the result may have one of its own.
        UIManager.Instance.commonHint.Hide();
        elapseTime = 0;
        buttonGroup.SetActive(false);
        restartCost?.SetActive(ServiceNetworkManager.Instance.HasAccount && !GameLogic.GameManager.Instance.IsOnline);
    }

    protected override void Update()
    {
        if (!IsReady && IsSeen)
        {
            elapseTime += GameTime.Delta;
            buttonGroup.SetActive(IsReady);
            if (IsReady)
            {
                UIEvents.SelectFirst(buttonGroup);
            }
            else
            {
                // Whoever presses on wants out, and not a closer look at the first thing that he has found.
                UIEvents.KeysWait |= InputLimits.Keys == GameObject;
            }
        }
    }
}
