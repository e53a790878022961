select kind, text, at, x, y from news
