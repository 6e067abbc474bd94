Clv.Game.Prepare();
