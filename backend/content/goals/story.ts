/** The first hour of every player, told by Max, the city clerk. Each chapter pays its entry of `storyRewards`. */
import type { Aim, GameEvent } from '../events.ts';

export interface StoryStep extends Aim {
  name: string;
  hint: string;
  /** The target of "Show me": a menu key, `emp` for Home, or `plot` for a free plot on the map. */
  go: string;
}

export interface StoryChapter {
  title: string;
  icon: string;
  story: string;
  steps: StoryStep[];
}

function step(name: string, hint: string, go: string, event: GameEvent, goal = 1): StoryStep {
  return { name, hint, go, event, goal };
}

/**
 * In order. Steps that cost many coins come last, as they may take days. The last chapter makes players Story heroes.
 */
export const storyChapters: StoryChapter[] = [
  {
    title: 'A place with your name on it',
    icon: '🔑',
    story:
      'Good, you are early. I am Max. I keep the papers of this city, and most of its pens. Let us put your name on some of them.',
    steps: [
      step('Buy your first plot', 'Beside a street is best. Shops like feet.', 'plot', 'plots'),
      step('Build your first business', 'A lemonade stand will do. It usually does.', 'build', 'shops'),
      step('Collect your first rent', 'Home shows what is waiting for you.', 'emp', 'collectRent'),
    ],
  },
  {
    title: 'Coins for showing up',
    icon: '🔔',
    story:
      'Half of the money here goes to people who show up. The other half goes to people who show up again. I will walk you past the counters. Yes, it is free. No, I never understood it either.',
    steps: [
      step('Take your daily reward', 'It grows with every day you come back.', 'earn', 'claimDailyReward'),
      step('Ring the opening bell', 'Wall Street likes it loud.', 'nyse', 'ringBell'),
      step('Finish a task on the map', 'Parcels, lamps, dogs: somebody has to.', 'earn', 'finishTask'),
    ],
  },
  {
    title: 'The people next door',
    icon: '👋',
    story:
      'You have met the buildings. Now meet the neighbours. They wave, they trade, and they have opinions about your roof. Dress as you like. I have worn this jacket since the founding.',
    steps: [
      step('Choose your look', 'It is how the whole city sees you.', 'look', 'changeLook'),
      step('Say hello in the chat', 'Somebody is always awake.', 'soc', 'chat'),
      step("Like somebody's city", 'It costs nothing and makes their day.', 'hall', 'likeCity'),
    ],
  },
  {
    title: 'Further than you can see',
    icon: '🗺️',
    story:
      'Past these streets there is a beach, a village and more fish than we have forms for. Look around, then come back to my desk.',
    steps: [
      step('Catch a fish', 'Wait for the bobber to dip. Then be quick.', 'fish', 'catchFish'),
      step('Take a walk in the hotel', 'Wave, sit, dance. Nobody is judging much.', 'hotel', 'walkInHotel'),
    ],
  },
  {
    title: 'Two doors make a street',
    icon: '🏪',
    story:
      'Last round. One shop is a stand. Two shops are a street, and people walk down streets. Then hang a bigger sign over one of them. I have the exact rule in a drawer. There is a badge in there, too, and it has your name on it.',
    steps: [
      step('Open a second business', 'Two tills ring better than one.', 'build', 'shops', 2),
      step('Upgrade a business', 'Its card says what that brings a day.', 'plot', 'upgrade'),
      step('Reach level 3', 'Land and buildings raise your level.', 'emp', 'level', 3),
    ],
  },
];
