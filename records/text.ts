/** The beginning of a text, as long as fields count it. A character that is written in two parts is there whole or not at all. */
export function cutTo(text: string, most: number) {
  return text.slice(0, most).replace(/\p{Surrogate}$/u, '');
}

/** Words as a search compares them: accents are seldom typed. */
export function plain(text: string) {
  return text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');
}
