/**
 * Every name under which coins move, by what the weekly race and the growth tournament make of them. Both count as played
 * only what this week's play alone brings: not what was saved up, kept, bought, won or lent, and nothing from other players.
 * Whoever is in doubt about a new one adds it to those that don't count.
 */
export const coins = {
  played: ['golf', 'liked a lake house', 'treasure', 'visitors'],
  /** The same, but they grow with the level: they count without what $KORL has added to it. */
  rewards: ['beach', 'golden coin', 'mission', 'task', 'zezo tax'],
  /** Noted where they are paid out, as only what has grown since Monday counts of them. */
  waiting: ['agent rent', 'park', 'rent'],
  /** Put into the empire. What comes back when it is sold is taken off again. */
  invested: [
    'bailiff',
    'building',
    'building sold',
    'house redesigned',
    'lake house',
    'land',
    'land sold',
    'mortgage',
    'park building',
    'upgrade',
  ],
  /** Goals that may have been reached long ago, and prizes for another week. */
  kept: [
    'achievement',
    'build contest',
    'challenge',
    'city of the week',
    'clan bonus',
    'clan fight',
    'first steps',
    'map award',
    'park goal',
    'pretty street',
    'quest',
    'rising city',
    'season',
    'story',
    'zezo milestone',
  ],
  /** For coming back, and by chance. */
  given: ['bell', 'daily reward', 'hot properties', 'race', 'slots', 'welcome', 'wheel'],
  /** Food may be bought, or kept for long. */
  food: ['food', 'food delivered', 'food ordered', 'food sold', 'guests', 'truck order'],
  /** Paid for in $KORL or AVAX, or given for what players do with them. */
  crypto: [
    'burn',
    'coins bought',
    'far visitors',
    'first creation onchain',
    'first creation sold',
    'palace',
    'park ride returned',
    'trade',
    'trade bonus',
    'wallet bonus',
    'wallet streak',
  ],
  /** It comes back from where it was, with more or less. */
  money: [
    'agent money',
    'agent profit',
    'agent stocks',
    'bank loan',
    'bet',
    'car',
    'car sold',
    'debt let off',
    'dividends',
    'interest',
    'loan',
    'loan collected',
    'loan repaid',
    'savings',
    'shares',
    'stocks',
  ],
  /** From other players, who may be friends or the same person. */
  players: [
    'beach rental',
    'bid',
    'bid accepted',
    'bought out',
    'car dealer',
    'danced at the lakes',
    'friends',
    'gift',
    'guest at the lakes',
    'invite',
    'likes of a lake house',
    'moved away',
    'park visitors',
    'part bought',
    'part bought back',
    'part paid back',
    'part sold',
    'party guests',
    'property',
    'property sold',
    'shared rent',
    'shift worked',
    'swap',
  ],
  /** It never comes back. */
  spent: [
    'agent wage',
    'built for a friend',
    'clan HQ',
    'farm',
    'furniture',
    'insurance',
    'night at the lakes',
    'park ticket',
    'party',
    'pet',
    'repair',
    'seeds',
    'wage',
  ],
} as const;

export type CoinName = (typeof coins)[keyof typeof coins][number];

/** They only go from one of a player's own purses to another, as often as anybody likes: the ledger has a row a day for them. */
export const ownCoins: CoinName[] = ['agent money', 'savings'];

const groups = Object.entries(coins) as [keyof typeof coins, readonly CoinName[]][];
const groupOf = new Map(groups.flatMap(([group, names]) => names.map((name) => [name, group] as const)));

/** What coins of some name count for. */
export function countsAs(name: CoinName) {
  return groupOf.get(name);
}
