export function randomItem<T>(choices: readonly T[]): T {
  return choices[Math.floor(Math.random() * choices.length)] as T;
}

export function randomBetween(least: number, most: number) {
  return least + (most - least) * Math.random();
}
