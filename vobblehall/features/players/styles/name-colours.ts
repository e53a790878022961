/** What a name is written in, from left to right. */
export const NAME_COLOURS = new Map([
  ['name_gold', ['#ffd866']],
  ['name_rainbow', ['#ff5d5e', '#ffb347', '#ffe066', '#3ecf8e', '#4dabf7', '#b197fc']],
]);
