select code, icon, name, korl, about, gives, sort from garden_gear
