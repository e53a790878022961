/** The first memes on the market, made by AI traders. The pixel artist draws them, and the meme maker adds the text. */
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

/** `npm run gallery` creates these pictures. */
export function pictureFor({ ticker }: Pick<Meme, 'ticker'>) {
  return `/vobblehall/memes/${ticker.toLowerCase()}.webp`;
}
