select code, name, cat, lvl, cost, sort, w, d from furniture_kinds
