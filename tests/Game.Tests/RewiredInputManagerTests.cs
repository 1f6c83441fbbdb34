using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

public class RewiredInputManagerTests
{
    private const int ButtonA = 12;
    private const int ButtonB = 11;
    private const int ButtonGuide = 17;

    private readonly RewiredInputManager manager;

    public RewiredInputManagerTests()
    {
        App.Headless();
        GameInput.Configure();
        manager = RewiredInputManager.Instance;
        manager.Init();
    }

    [Fact]
    public void AloneEveryDeviceDrivesThePlayerAlsoOneThatComesLater()
    {
        Input.SetKey(KeyboardKey.D, true);
        App.Step();
        Assert.Equal(1, manager.GetRewired(0).GetAxis("MoveHorizontal"));
        Assert.Equal(ControllerType.Keyboard, manager.GetLastActiveControllerType(manager.GetRewired(0)));

        Steps(3);
        var pad = InputMap.Connect("pad");
        Steps(2);
        Assert.Empty(manager.GetRewired(0).Joysticks);
        App.Step();
        Assert.Contains(pad, manager.GetRewired(0).Joysticks);
    }

    /// <summary>It comes, goes and comes again within a moment; the first one would be read in its place.</summary>
    [Theory, InlineData(RewiredWorkMode.Single), InlineData(RewiredWorkMode.LocalMulti)]
    public void APadWhosePlugWobblesIsThereOnce(RewiredWorkMode mode)
    {
        manager.SetWorkMode(mode, false);
        var first = InputMap.Connect("a");
        App.Step();
        InputMap.Disconnect(first);
        var pad = InputMap.Connect("a");
        Steps(6);
        Assert.Equal([pad], InputMap.Player(GameInput.LocalMulti).Joysticks);
    }

    [Fact]
    public void PadsTakeSeatsAndTheOthersCloseUpWhenOneLeaves()
    {
        JoystickController[] pads = [InputMap.Connect("a"), InputMap.Connect("a"), InputMap.Connect("a")];
        Steps(12);
        manager.SetWorkMode(RewiredWorkMode.LocalMulti, false);
        Steps(5);
        Press(pads[2], ButtonB);

        // These change to full screen, and to another program.
        Touch(KeyboardKey.F11);
        Touch(KeyboardKey.LeftAlt);
        Press(pads[2], ButtonGuide);
        Assert.Equal(0, manager.GetPlayerCount());
        foreach (var pad in pads)
        {
            Press(pad, ButtonA);
        }

        Assert.Equal(3, manager.GetPlayerCount());
        Assert.Equal([pads[1]], InputMap.Player(1).Joysticks);

        manager.RemoveController(0, false);
        Assert.Equal(2, manager.GetPlayerCount());
        Assert.Equal([pads[1]], InputMap.Player(0).Joysticks);
        Assert.Equal([pads[2]], InputMap.Player(1).Joysticks);
        Assert.Empty(InputMap.Player(2).Joysticks);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void ASeatLostInPlayWaitsForTheNextPad(bool wokenByPress)
    {
        var first = InputMap.Connect("a");
        Steps(8);
        manager.SetWorkMode(RewiredWorkMode.LocalMulti, false);
        Steps(5);
        Press(first, ButtonA);
        InputMap.Disconnect(first);
        Assert.Equal(0, manager.GetPlayerCount());
        var second = InputMap.Connect("b");
        if (wokenByPress)
        {
            Press(second, ButtonA);
        }

        Steps(3);
        Assert.Equal(second, InputMap.Player(0).Joysticks.Single());
        Assert.Equal(1, manager.GetPlayerCount());
    }

    [Theory, InlineData(0), InlineData(1)]
    public void WhoseGamepadRunsEmptyPlaysOnWithTheKeyboard(int player)
    {
        var pads = SeatTwo();
        (BattleData.playCount, BattleData.Instance.battleMode) = (2, BattleMode.E_OFFLINE);
        try
        {
            // A key that is touched before takes no seat, nor does it keep the one of last time.
            Touch();
            for (var i = 0; i < 2; i++)
            {
                InputMap.Disconnect(pads[player]);
                Touch();
                Assert.True(InputMap.Player(player).HasKeyboard);
                Assert.Equal([pads[1 - player]], InputMap.Player(1 - player).Joysticks);

                // Charged again, it is his, and the keyboard is nobody's: the other's page does not keep it switched off, but is not worked by him.
                manager.BindRewiredInputUI(1 - player, new GameObject("page"));
                pads[player] = InputMap.Connect("a");
                Steps(4);
                Assert.Equal((false, true, true), (pads[player].Enabled, pads[1 - player].Enabled, InputMap.Keyboard.Enabled));
                manager.ResetBindRewiredInputUI();
                Assert.Equal([pads[player]], InputMap.Player(player).Joysticks);
            }
        }
        finally
        {
            BattleData.playCount = 1;
        }
    }

    [Fact]
    public void AGamepadThatComesBackLeavesAloneWhoeverPlaysOnWithTheKeyboard()
    {
        var pads = SeatTwo();
        (BattleData.playCount, BattleData.Instance.battleMode) = (2, BattleMode.E_OFFLINE);
        try
        {
            InputMap.Disconnect(pads[0]);
            Touch();
            InputMap.Disconnect(pads[1]);
            pads[1] = InputMap.Connect("a");
            Steps(4);
            Assert.True(InputMap.Player(0).HasKeyboard);
            Assert.Equal([pads[1]], InputMap.Player(1).Joysticks);
        }
        finally
        {
            BattleData.playCount = 1;
        }
    }

    [Fact]
    public void WhoseGamepadRunsEmptyAtAPageLeavesItToTheOthersUntilHeHasOneAgain()
    {
        var pads = SeatTwo();
        Touch();
        manager.BindRewiredInputUI(1, new GameObject("page"));
        Assert.Equal((false, true, false), (pads[0].Enabled, pads[1].Enabled, InputMap.Keyboard.Enabled));

        // Somebody else's gamepad changes nothing.
        InputMap.Disconnect(pads[0]);
        Assert.False(InputMap.Keyboard.Enabled);
        InputMap.Disconnect(pads[1]);
        Assert.True(InputMap.Keyboard.Enabled);

        // As soon as he has one again it is his: nobody else spends his coins there.
        InputMap.Connect("a");
        InputMap.Connect("a");
        Steps(6);
        Assert.Equal((1, false), (InputMap.Player(1).Joysticks.Count(static pad => pad.Enabled), InputMap.Keyboard.Enabled));
    }

    /// <summary>Nobody could go on, nor pause.</summary>
    [Fact]
    public void WhoGoesHomeFromAnOpenPageLeavesItToTheOthersUntilHeIsBack()
    {
        var pads = SeatTwo();
        manager.BindRewiredInputUI(1, new GameObject("page"));
        foreach (var (seconds, by, isFriendHeard) in new[] { (600, 0, false), (29, 0, false), (3, 0, true), (0, 1, false) })
        {
            for (var i = 0; i < 4 * seconds; i++)
            {
                App.Step(0.25f);
            }

            Press(pads[by], ButtonA);
            Assert.Equal((isFriendHeard, true), (pads[0].Enabled, pads[1].Enabled));
        }

        manager.ResetBindRewiredInputUI();
    }

    private JoystickController[] SeatTwo()
    {
        JoystickController[] pads = [InputMap.Connect("a"), InputMap.Connect("a")];
        Steps(12);
        manager.SetWorkMode(RewiredWorkMode.LocalMulti, false);
        Steps(5);
        Press(pads[0], ButtonA);
        Press(pads[1], ButtonA);
        return pads;
    }

    private static void Touch(KeyboardKey key = KeyboardKey.D)
    {
        Input.SetKey(key, true);
        App.Step();
        Input.SetKey(key, false);
        App.Step();
    }

    private static void Press(JoystickController pad, int button)
    {
        pad.Simulate(button, 1);
        App.Step();
        pad.Simulate(button, 0);
        App.Step();
    }

    private static void Steps(int count)
    {
        for (var i = 0; i < count; i++)
        {
            App.Step();
        }
    }
}
