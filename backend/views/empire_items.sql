select code, name, kind, svc, radius, lvl, cost, rent, perk, hold_min, size, zone, sort, blurb from items
