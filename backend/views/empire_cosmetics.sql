select code, kind, name, gems, sort from styles
