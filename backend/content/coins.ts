/**
 * All reasons for which coins move, grouped by how the weekly race and the growth tournament count them. Both only
 * count coins that were earned by playing in this week: no savings, purchases, prizes or loans, and nothing from other
 * players. In doubt, add a new reason to a group that doesn't count.
 */
export const coins = {
  played: ['golf', 'liked a lake house', 'treasure', 'visitors'],
  /** Count as played, but without the part that $KORL has added to the player's level. */
  rewards: ['beach', 'golden coin', 'mission', 'task', 'zezo tax'],
  /** Recorded at the payout, as only what has grown since Monday counts. */
  waiting: ['agent rent', 'park', 'rent'],
  /** Spent on the empire. Selling takes it off again. */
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
  /** Possibly reached long ago, or prizes for another week. */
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
  /** For coming back, or by chance. */
  given: ['bell', 'daily reward', 'hot properties', 'race', 'slots', 'welcome', 'wheel'],
  /** May have been bought, or stored for long. */
  food: ['food', 'food delivered', 'food ordered', 'food sold', 'guests', 'truck order'],
  /** Paid for in $KORL or AVAX, or rewards for using them. */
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
  /** Invested, lent or staked. It comes back with a gain or a loss. */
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
  /** Gone for good. */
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

/** Only move between a player's own accounts, any number of times. So the ledger has one row a day for them. */
export const ownCoins: CoinName[] = ['agent money', 'savings'];

const groups = Object.entries(coins) as [keyof typeof coins, readonly CoinName[]][];
const groupOf = new Map(groups.flatMap(([group, names]) => names.map((name) => [name, group] as const)));

export function countsAs(name: CoinName) {
  return groupOf.get(name);
}
