using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public sealed class TouchEditorTests
{
    private readonly UIMobileCustomControl editor;

    public TouchEditorTests()
    {
        App.Headless(1080, 1920);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameInput.Configure();
        SaveManager.StoragePlatform = new Storage_Memory();
        ConfigSaveData.Current = new ConfigSaveData();
        editor = UIManager.Instance.customControl;
        App.Step();
        editor.OnClickCustomControlBtn();
        editor.SetTouchData(TouchButtonType.Bomb);
        App.Step();
    }

    private static TouchUIData Bomb => BrindlexTouchManager.Instance.Controls.Find(static control => control.buttonType == TouchButtonType.Bomb);

    [Fact]
    public void WhatIsSavedStaysAndWhatIsNotIsAskedAbout()
    {
        Bomb.rectTransform.Position += new Vector2(0, 50);
        var moved = Bomb.rectTransform.Position;
        editor.OnClickSave();
        editor.OnClickBack();
        Assert.False(editor.IsPanelActive());
        Assert.Equal(moved, ConfigSaveData.Current.touchUIRightHandSaveData.Find(static entry => entry.buttonType == TouchButtonType.Bomb).position);

        App.Step();
        editor.OnClickCustomControlBtn();
        Bomb.rectTransform.Position += new Vector2(30, 0);
        editor.OnClickBack();
        Assert.True(editor.IsPanelActive());
        UIManager.Instance.confirmationDialog.OnNoButtonClicked();
        Assert.False(editor.IsPanelActive());
        Assert.Equal(moved, ConfigSaveData.Current.touchUIRightHandSaveData.Find(static entry => entry.buttonType == TouchButtonType.Bomb).position);
    }
}
