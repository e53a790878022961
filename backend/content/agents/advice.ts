/**
 * Advisers' texts. Words in braces are filled in, and each answer picks one of the variants. Moves have a button below
 * the text, all other suggestions name the place in the game.
 */

export const greetings = [
  'I have walked your streets, {player}, and read every sign. Here is what I would do.',
  'Good streets, {player}. Some of them are thinking too small.',
  '{player}, I looked at your map twice. The second time with glasses.',
];

/** Follows the moves, with their total. */
export const sums = [
  'All of it costs {cost} ¢ and brings {gain} ¢ more a day. It has paid for itself in {days} days.',
  'Together: {cost} ¢ out, {gain} ¢ more every day. After {days} days the rest is yours.',
];

/** For players whom no move would help. */
export const nothing = [
  'I found nothing that would pay within two months. That is a compliment.',
  'No move beats waiting today. Collect your rent and come back with more coins.',
];

/** Precedes a move that the player can't pay for yet. */
export const saving = [
  'For my best idea you are {missing} ¢ short. Save up: the button below waits under My results.',
  'Today your purse is {missing} ¢ too small for my best idea. Its button waits under My results.',
];

interface MoveTexts {
  say: string[];
  /** Up to 80 characters, beside the button. */
  why: string[];
}

/** Suggestions with a button, by topic. */
export const moves: Record<string, MoveTexts> = {
  shop: {
    say: [
      '{item} on {x},{y}: with the neighbours there, that is {gain} ¢ a day.',
      'On {x},{y} I see only one thing: {item}. It costs {cost} ¢ and you have that back in {days} days.',
    ],
    why: ['+{gain} ¢ a day, paid back in {days} days'],
  },
  home: {
    say: [
      '{item} on {x},{y}: comfortable people spend more, and all your shops earn {gain} ¢ more a day.',
      'Somebody should live on {x},{y}. {item}, say. It lifts your rents by {gain} ¢ a day.',
    ],
    why: ['Comfort for everybody: +{gain} ¢ a day'],
  },
  service: {
    say: [
      'What your shops around {x},{y} miss: {item}. With it they earn {gain} ¢ more a day.',
      '{item} on {x},{y} earns nothing itself. Your shops nearby earn {gain} ¢ more for it.',
    ],
    why: ['Your shops nearby earn +{gain} ¢ a day'],
  },
  decoration: {
    say: [
      '{x},{y} is too good for nothing and too small for a shop. {item}: {gain} ¢ more a day next door.',
      'People stop where it is pretty. {item} on {x},{y} brings {gain} ¢ a day.',
    ],
    why: ['Pretty, and +{gain} ¢ a day next door'],
  },
  upgrade: {
    say: [
      'Your {item} on {x},{y} has outgrown its counter. An upgrade brings {gain} ¢ a day.',
      'Upgrade the {item} on {x},{y}: {cost} ¢, back in {days} days.',
    ],
    why: ['+{gain} ¢ a day, paid back in {days} days'],
  },
  repair: {
    say: [
      'Your {item} on {x},{y} is broken and costs you {gain} ¢ every day. After five days it is cleared away.',
      'First the {item} on {x},{y}. Repairs are {cost} ¢, a new one is {price} ¢.',
    ],
    why: ['Loses {gain} ¢ a day until it is repaired'],
  },
  /** Broken buildings bring no rent. */
  ruin: {
    say: ['First the {item} on {x},{y}. Repairs are {cost} ¢, a new one is {price} ¢.'],
    why: ['After five days it is cleared away.'],
  },
  land: {
    say: [
      'Buy {x},{y} for about {land} ¢. Then {item}: {gain} ¢ a day. The button below waits until the plot is yours.',
      'The plot {x},{y} is free, {land} ¢. {item} on it brings everything back in {days} days.',
    ],
    why: ['Buy the plot first (about {land} ¢): +{gain} ¢ a day'],
  },
};

/** Suggestions without a button, by topic. */
export const notes: Record<string, string[]> = {
  stranger: [
    'Your purse is none of my business, so I planned with {coins} ¢. Link the wallet that pays me, and I look inside next time.',
  ],
  closedPurse: [
    'Your purse is none of my business. Pay me from the wallet that is linked to you, and I look inside.',
  ],
  loan: ['The Zezo Bank takes {coins} ¢ on {day}. Keep them in your purse, or pay back early under Bank.'],
  mortgage: ['Your {item} on {x},{y} costs {coins} ¢ a week until {day}. Bank, Pay off, ends it at once.'],
  short: [
    'On {day} the bank wants {coins} ¢ and you have {missing} ¢ too few. Collect your rent and build later.',
  ],
  debt: [
    'You are {coins} ¢ in debt and the bailiff comes in {days} days. Sell your {item} on {x},{y}: it earns least.',
  ],
  insurance: [
    'The insurance of your {item} on {x},{y} ends on {day}. A new week costs {coins} ¢ on its card.',
  ],
  noBills: ['Nothing falls due this week. Enjoy the silence.'],
  hunger: [
    'You are hungry, and that takes {part} % of all your rent: {coins} ¢ a day. One bite mends it. Menu, Pantry & kitchen.',
  ],
  till: ['{coins} ¢ of rent wait for you. Press Collect on Home.'],
  fullTill: ['{count} of your shops stopped earning: rent grows for three days only. Press Collect on Home.'],
  noStreet: [
    'No street reaches {x},{y}, so no shop can stand there. A road on {roadX},{roadY} is free and mends that.',
  ],
  level: [
    'Level {level} begins at {worth} ¢. You are {missing} ¢ short, and every building counts with its price.',
  ],
  topLevel: ['There is no level above yours. The view is the reward.'],
  bargain: ['{item} on {x},{y}: {seller} asks {price} ¢. I would say {worth} ¢. Tap the plot to buy it.'],
  noBargain: ['Nobody sells below worth today. Patience is free.'],
  job: ['The market is short of {good}: {price} ¢, {more} % above the usual. Make {agent} a {job}.'],
  otherJob: ['{agent} does something else that pays. A second agent could be a {job}.'],
  noAgent: [
    'You have no agent at work yet. Under AI Agents you get one for nothing. Make it a {job}: the market pays {price} ¢ for {good}.',
  ],
  goodJob: ['{agent} has the right job. {good} sells well.'],
  goal: ['{title}: {done} of {goal}. {missing} more and {coins} ¢ are yours.'],
  noGoal: ['No reward is one step away. Two steps, then.'],
  shareUp: ['{company}: the city asks {ask} $KORL. {reason} Buy up to {buy}, sell from {sell}.'],
  shareDown: [
    '{company} is cheap at {ask} $KORL. {reason} Such weeks pass. Buy up to {buy}, sell from {sell}.',
  ],
  shares: [
    'Prices can fall. Your agent never spends more than {budget} $KORL, and the city always takes shares back at {floor}.',
  ],
  smallBudget: ['For {budget} $KORL no company sells a share. Come back with a hundred or two.'],
  noClan: ['You are in no clan yet. Under Clans some have a chair free.'],
};

/** For the clan's wall, up to 200 characters each. */
export const clanPlans = {
  attack: [
    'This week: {block}. We miss {missing} ¢ of influence there. Every shop you build there before Sunday counts. First coffee is on {player}.',
  ],
  defend: [
    '{block} is ours by {lead} ¢ only. Upgrade what you have there, and do not move anything out. Signed, {player}.',
  ],
  quiet: [
    'No block is close this week. Build where it pays, and put something into the clan house. Signed, {player}.',
  ],
};
