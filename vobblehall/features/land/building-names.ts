/** A building's name in a sentence: "a Bakery", "an Office", "Flowers". */
export function oneOf(name: string) {
  if (isMany(name) || name.startsWith('Your ')) return name;
  return `${/^([aeiou]|NFT|SUV)/i.test(name) ? 'an' : 'a'} ${name}`;
}

/** "this Bakery", "these Flowers". */
export function thisOne(name: string) {
  return `${isMany(name) ? 'these' : 'this'} ${name}`;
}

function isMany(name: string) {
  return /[^su]s$/.test(name);
}
