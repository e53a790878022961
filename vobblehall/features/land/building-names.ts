/** A building's name in a sentence: "a Bakery", "an Office", "Flowers". */
export function oneOf(name: string) {
  if (isMany(name) || name.startsWith('Your ')) return name;
  return `${/^([aeiou]|NFT|SUV)/i.test(name) ? 'an' : 'a'} ${name}`;
}

/** "this Bakery", "these Flowers". */
export function thisOne(name: string) {
  return `${isMany(name) ? 'these' : 'this'} ${name}`;
}

/** The plural of a ride's name: "Ferris Wheels", "Circuses", "Teacups". */
export function severalOf(name: string) {
  if (isMany(name)) return name;
  return name.endsWith('s') ? `${name}es` : `${name}s`;
}

function isMany(name: string) {
  return /[^su]s$/.test(name);
}
