select code, name, icon, kind, w, h, coins, korl, about, fun, need, sort from park_catalogue
