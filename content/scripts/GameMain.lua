-- Runs when the hall opens. What scripts may do stands in the table XLuaUtil.
GameMain = {}

function GameMain.Start()
    print("scripts run; rewards waiting in the season's pass: " .. XLuaUtil.GetRedDotNum())
end

function GameMain.OnApplicationQuit()
end
