using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Xunit;

namespace Brindlex.Tests;

public sealed class QuickChatTests : IDisposable
{
    private readonly BattleScreens screens = new();

    public void Dispose() => screens.Dispose();

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 0, 2)]
    [InlineData(-0.17f, 1, 0)]
    [InlineData(-1, 0.1f, 6)]
    [InlineData(-1, 1, 7)]
    public void TheStickPointsClockwiseFromTheTop(float x, float y, int slot) => Assert.Equal(slot, UIChatMessagePanel.SectorOf(new Vector2(x, y), 8));

    [Fact]
    public void ASentenceThatIsTappedTwiceIsSaidOnce()
    {
        var panel = UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        panel.SetData();
        panel.Say(panel.messageSlotList[3]);
        panel.Say(panel.messageSlotList[5]);
        screens.Run(1);
        Assert.Equal(3, Assert.IsType<CChatMessage>(Assert.Single(screens.Sent)).value);
        Assert.False(panel.GameObject.ActiveSelf);

        UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        UIManager.Instance.ClosePanel("Message_Panel");
        Assert.Single(screens.Sent);
    }

    [Fact]
    public void LettingTheStickGoSaysWhatItPointedAtLast()
    {
        GameInput.Configure();
        var pad = InputMap.Connect("Test pad");
        InputMap.Player(0).AddController(pad);
        var panel = UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        panel.SetData();
        Push(0.2f, 0.1f);
        Assert.True(panel.GameObject.ActiveSelf);
        Push(0.7f, 0.7f);
        Push(0.9f, 0.2f);
        Assert.Equal([2], Enumerable.Range(0, 8).Where(i => panel.messageSlotList[i].heightLight.ActiveSelf));

        // The knob does not waver with the stick.
        Assert.Equal(0, panel.joyStickImageNode.GetComponent<UIRect>().Position.Y);
        Push(0, 0);
        Assert.Equal(2, Assert.IsType<CChatMessage>(Assert.Single(screens.Sent)).value);
        Assert.False(panel.GameObject.ActiveSelf);

        void Push(float x, float y)
        {
            foreach (var (axis, value) in new[] { ("Right Stick X", x), ("Right Stick Y", y) })
            {
                pad.Simulate(pad.Elements.First(item => item.Name == axis).Id, value);
            }

            screens.Run();
        }
    }

    [Fact]
    public void ASentenceThatIsSaidByItsKeyClosesTheRing()
    {
        var panel = UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        panel.SetData();
        Assert.True(UIManager.Instance.SayInRing(2));
        screens.Run(1);
        Assert.Equal(2, Assert.IsType<CChatMessage>(Assert.Single(screens.Sent)).value);
        Assert.False(panel.GameObject.ActiveSelf || UIManager.Instance.SayInRing(2));

        // Whoever closes it at once has said it too, and finds all sentences of one size the next time.
        UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        UIManager.Instance.SayInRing(4);
        screens.Run(0.06f);
        UIManager.Instance.ClosePanel("Message_Panel");
        Assert.Equal((2, Vector2.One), (screens.Sent.Count, panel.messageSlotList[4].Transform.LocalScale));
    }

    [Fact]
    public void APlaceInTheRingWithoutASentenceSaysNothing()
    {
        var all = BrindlexConfig.Instance.messageLocalizeKey;
        BrindlexConfig.Instance.messageLocalizeKey = all[..6];
        var panel = UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        panel.SetData();
        BrindlexConfig.Instance.messageLocalizeKey = all;
        Assert.False(UIManager.Instance.SayInRing(7));
        panel.Say(panel.messageSlotList[7]);
        panel.Close();
        Assert.Empty(screens.Sent);
    }

    [Fact]
    public void WhatAFriendOutsideThePictureSaysIsReadAtItsEdge()
    {
        var rig = new GameObject("camera").AddComponent<Camera>().GameObject.AddComponent<CameraRig>();
        var display = GameObject.Instantiate(Templates.Load("Displays/hero")).GetComponent<PlayerDisplay>();
        display.Init(screens.Battle.AddHero(new LSVector2(40, 3), 1));
        screens.Run();
        display.ShowMessage("Help!");
        screens.Run();
        var sentence = display.GetComponentInChildren<UIPlayerMessage>().Transform.Position;
        GameManager.Instance.playerDisplays.Clear();
        Assert.InRange(rig.Camera.WorldToViewport(new Vector2(sentence.X, sentence.Y)).X, 0.7f, 0.95f);
    }

    /// <summary>At the upper wall there is no room above.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(6, -1)]
    public void WhoAnswersAFriendBesideHimDoesNotCoverHisWords(int height, int way)
    {
        new GameObject("camera").AddComponent<Camera>().GameObject.AddComponent<CameraRig>();
        var places = new List<Rect>();
        for (var i = 0; i < 3; i++)
        {
            var display = GameObject.Instantiate(Templates.Load("Displays/hero")).GetComponent<PlayerDisplay>();
            display.Init(screens.Battle.AddHero(new LSVector2(0, height), i + 1));
            GameManager.Instance.playerDisplays[i + 1] = display;
        }

        screens.Run();
        foreach (var slot in new[] { 2, 1, 3 })
        {
            GameManager.Instance.playerDisplays[slot].ShowMessage("Thanks!");
            screens.Run(0.5f);
        }

        foreach (var slot in new[] { 2, 1, 3 })
        {
            places.Add(GameManager.Instance.playerDisplays[slot].Sentence.Place);
        }

        // Who has fallen calls for help, and who rescues him reads what it costs and the key for it.
        var (fallen, helper) = (GameManager.Instance.playerDisplays[1], GameManager.Instance.playerDisplays[2]);
        fallen.ghostBar.GameObject.SetActive(true);
        screens.Run();
        Assert.False(fallen.RescueCost.Value.Grow(-0.01f).Overlaps(fallen.Sentence.Place));
        helper.interactHint.SetActive(true);
        screens.Run();
        var (sign, words) = (helper.RescueSign.Value, helper.Sentence.Place);
        GameManager.Instance.playerDisplays.Clear();
        Assert.False(sign.Grow(-0.01f).Overlaps(words));
        Assert.Equal(places.OrderBy(place => way * place.Y), places);
        Assert.False(places[0].Grow(-0.01f).Overlaps(places[1]) || places[1].Grow(-0.01f).Overlaps(places[2]));
    }
}
