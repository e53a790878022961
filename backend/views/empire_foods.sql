select code, icon, name, kind, buy, sell, recipe, seed_coins, grow_h, yield, sort from foods
