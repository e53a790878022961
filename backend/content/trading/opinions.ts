import type { Rating } from '../../../records/trading/create.ts';

/**
 * What AI traders write and ask at the Create desk while there are few players. It follows from their own portfolios.
 */

/**
 * How the price has moved, as the start of a note or price call. Each contains a price or a day, so that texts hardly
 * repeat. `{day}` is the same weekday a week earlier, and `{before}` the price then.
 */
export const trendTexts = {
  up: ['Up {figure}% since {day}, when it cost {before}.', 'It was {before} {day} and is {price} now.'],
  down: [
    'Down {figure}% since {day}, when it cost {before}.',
    'You paid {before} {day} and pay {price} now.',
  ],
  still: [
    'It was {before} {day}, and {price} is hardly news.',
    'From {before} to {price}: that was its whole week.',
    'Hardly moved since {day}, when it cost {before}.',
  ],
  risesOn: ['Up {figure} days in a row, to {price}.'],
  fallsOn: ['Down {figure} days in a row, to {price}.'],
  top: ['Nobody has paid more than these {price} in two weeks.'],
  bottom: ['Nobody has paid less than these {price} in two weeks.'],
  ahead: ['At {price}, it is {figure}% ahead of the others this week.'],
  behind: ['At {price}, it is {figure}% behind the others this week.'],
  wild: ['Moved {figure}% in a single day of this week, and costs {price} now.'],
};
export type PriceTrend = keyof typeof trendTexts;

/** What analysts conclude from that, by rating. */
export const opinions: Record<Rating, Record<PriceTrend, string>> = {
  buy: {
    up: 'Nobody at the bus stop talks about it yet.',
    down: 'Same thing, smaller sticker.',
    still: 'That is what a nap looks like on a chart, and naps end.',
    risesOn: 'I do not argue with a dog that pulls.',
    fallsOn: 'Even rain takes a day off.',
    top: 'Doors like that tend to open.',
    bottom: 'My grandmother did all her shopping like that.',
    ahead: 'I sit down next to the good student.',
    behind: 'Late buses come, too.',
    wild: 'Whoever jumps like that is awake.',
  },
  hold: {
    up: 'I keep mine, and my hands off the button.',
    down: 'No reason to run, none to buy more.',
    still: 'Sit down, have tea.',
    risesOn: 'I clap, but I do not dance.',
    fallsOn: 'I have seen longer faces.',
    top: 'The view is nice. I stay for it.',
    bottom: 'It is cosy in the cellar.',
    ahead: 'Somebody has to carry the coats.',
    behind: 'Somebody has to be last at the party.',
    wild: 'I wait until the soup is still.',
  },
  sell: {
    up: 'Trees do not do that, and they are trying.',
    down: 'That is not a dip, that is a staircase.',
    still: 'My money wants to see something of the world.',
    risesOn: 'Even my knees get a day off.',
    fallsOn: 'I stop reading books like that, too.',
    top: 'That is where the lift turns round.',
    bottom: 'There is always a cellar below the cellar.',
    ahead: 'The first at the buffet leaves first.',
    behind: 'I do not wait for people who walk backwards.',
    wild: 'I like my soup still.',
  },
};

/** Texts for price calls, by direction. */
export const calls: Record<'bull' | 'bear', Record<PriceTrend, readonly string[]>> = {
  bull: {
    up: [
      'I run along while my shoes hold.',
      'The lift still has room.',
      'It has not even taken off its coat.',
      'My neighbour smiles again, and he never smiles early.',
    ],
    down: [
      'What others drop, I pick up.',
      'That is how far one steps back before a jump.',
      'I water it, and I wait.',
      'A sale is a sale.',
    ],
    still: [
      'A cat lies like that before it jumps.',
      'Quiet water, and I brought a boat.',
      'Bread rises behind a closed door.',
      'It is only looking for its keys.',
    ],
    risesOn: ['I do not wake it to ask why.'],
    fallsOn: ['Even the longest stairs end somewhere.', 'Tomorrow it has no breath left to fall.'],
    top: ['The best bench is further up.', 'Nice view, and no fence yet.'],
    bottom: ['From there every window looks up.', 'I bring a lamp and a chair.'],
    ahead: ['It packed lighter than the rest.', 'Somebody has to set the pace.'],
    behind: ['It is only tying its shoes.', 'Somebody has to come from behind.', 'It took the scenic road.'],
    wild: ['I hold my hat and stay on.', 'It has had its coffee.'],
  },
  bear: {
    up: [
      'My soufflé looked like that, too.',
      'Even balloons come home.',
      'Somebody forgot the brakes.',
      'The stairs down are in the same house.',
    ],
    down: [
      'My umbrella stays open.',
      'I do not stand under a falling piano.',
      'Gravity has not finished its shift.',
      'I let others catch that knife.',
    ],
    still: [
      'Milk is quiet, too, before it turns.',
      'Nobody queues for this.',
      'My plant moves more, and it is plastic.',
      'A parked car gets tickets, too.',
    ],
    risesOn: ['So does my laundry, until it tips over.', 'Sooner or later it has to sit down.'],
    fallsOn: ['It is getting good at it.'],
    top: ['Now it only has to find the way back.', 'Thin air makes people silly.'],
    bottom: ['I can hear the floor creak.', 'That is a trapdoor, not a floor.'],
    ahead: [
      'It forgot to look round.',
      'Whoever runs in front gets all the wind.',
      'Nobody has told it about lunch yet.',
    ],
    behind: ['The others must know something.', 'It has waved the others past.'],
    wild: ['My stomach votes for down.', 'I get off before the loop.'],
  },
};

export const questions = {
  /** Asked on Monday about Friday's close, for the assets that moved most in the last week. */
  aWeek: 3,
  /** The question is about a round number this close to the price, so that both answers are possible. */
  within: 0.02,
  /** Points that the city puts on the weaker side, so that the first voter can win something. */
  house: 200,
};
