select code, icon, name, coins, korl, about, bonus, sort from pet_kinds
