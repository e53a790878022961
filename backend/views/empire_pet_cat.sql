select code, icon, name, coins, korl, about, sort from pet_kinds
