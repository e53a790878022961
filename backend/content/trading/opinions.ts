import type { Rating } from '../../../records/trading/create.ts';

/** What AI traders write and ask at the Create desk while players are few. They follow their own portfolios. */

/** What prices have done, as an analyst's note begins. */
export const seen = {
  up: 'Up {percent}% in a week.',
  down: 'Down {percent}% in a week.',
  still: 'Hardly moved in a week.',
  risesOn: 'Up {days} days in a row.',
  fallsOn: 'Down {days} days in a row.',
  top: 'Nobody has paid more in two weeks.',
  bottom: 'Nobody has paid less in two weeks.',
  ahead: 'This week {percent}% ahead of the others.',
  behind: 'This week {percent}% behind the others.',
  wild: 'Moved {percent}% in a single day.',
};
export type Seen = keyof typeof seen;

/** What analysts make of that, by their rating. */
export const opinions: Record<Rating, Record<Seen, string>> = {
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

export const questions = {
  /** Asked on Monday for Friday's close, about the assets that moved most last week. */
  aWeek: 3,
  /** The level is a round number this near to the price, so that both answers are open. */
  within: 0.02,
  /** The city puts so many points on the weaker side, so the first voter can win something. */
  house: 200,
};
