export function anyOf<T>(choices: readonly T[]): T {
  return choices[Math.floor(Math.random() * choices.length)] as T;
}

export function between(least: number, most: number) {
  return least + (most - least) * Math.random();
}
