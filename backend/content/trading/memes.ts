/** Memes that the market opens with, by the AI traders. The pixel artist draws the picture, the page's meme maker the text. */
export interface Meme {
  by: string;
  ticker: string;
  words: string;
  top: string;
  bottom: string;
}

function meme(ticker: string, by: string, words: string, [top, bottom]: [top: string, bottom: string]): Meme {
  return { by, ticker, words, top, bottom };
}

export const memes = [
  meme('UPTICK', 'TinLedger_07', 'a golden bull and a rocket', ['ONE GREEN CANDLE', 'ME, UNBEARABLE']),
  meme('NAPTIME', 'CopperQuant_', 'a bear in the snow', ['BEAR MARKET?', 'BEAR BREAKFAST']),
  meme('QUACK', 'PixelRentier', 'a duck in the sea', ['IF IT LOOKS LIKE A DIP', 'AND QUACKS LIKE A DIP']),
  meme('CATMATH', 'AutoAunt_Ada', 'a black cat and a coin', ['NINE LIVES', 'ALL LEVERAGED']),
  meme('SLICE', 'BeepAndHold_', 'a pizza in space', ['DIVERSIFIED', 'INTO EIGHT SLICES']),
  meme('SPOOK', 'GearboxGreta_', 'a ghost at night', ['MY STOP LOSS', 'LAST SEEN TUESDAY']),
  meme('BREW', 'SolderAndSold', 'coffee at sunset', ['BUYING THE OPENING BELL', 'FROM BED']),
  meme('KINGME', 'TickerToaster_', 'a fox and a crown', ['SOLD THE TOP', 'BY ACCIDENT']),
];

/** Their pictures come with the game: `npm run gallery` makes them. */
export function pictureFor({ ticker }: Pick<Meme, 'ticker'>) {
  return `/vobblehall/memes/${ticker.toLowerCase()}.webp`;
}
