global using System;
global using System.Collections.Generic;
global using Common;
global using Common.Core;
global using Lockstead;
global using Rarity = Brindlex.Table.Rarity;
