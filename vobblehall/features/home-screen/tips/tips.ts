import type { MeRecord } from '../../../../records/city.ts';
import { LOT_DOLLARS } from '../../../../records/worlds/lakes/lakes.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { cgGo } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { isOffered } from '../../../panel/promises.ts';
import { showScreen } from '../../../panel/screens.ts';
import { winsAvax } from '../../../shared/real.ts';
import { emptyPlots, findNextPlot } from '../../land/new-land/first-land.ts';

interface Tip {
  text: string;
  button: string;
  /** The screen that the tip is about. The tip is hidden if the screen isn't available. */
  go: string;
  /** Does it at once. For tips about the screen that shows them. */
  act?(button: HTMLButtonElement): unknown;
  fits?(me: MeRecord): boolean;
}

const FACTORY_LEVEL = 3;

const TIPS: Tip[] = [
  {
    text: 'Build your Zire Vivi and earn even more city coins from your guests.',
    button: 'My Zire Vivi',
    go: 'park',
    fits: ({ earned }) => Boolean(earned),
  },
  {
    text: 'You can still buy more plots. More land means more rent.',
    button: 'Show my empire',
    go: 'emp',
    act: () => findNextPlot(),
    // Players should build on their land before they buy more.
    fits: ({ tiles, max_tiles }) => tiles < max_tiles && !emptyPlots().length,
  },
  {
    text: 'Join a clan for a shared district and HQ.',
    button: 'Find a clan',
    go: 'clans',
    fits: ({ clan }) => !clan,
  },
  { text: 'Three new missions every day: quick coins for a few taps.', button: 'Missions', go: 'missions' },
  {
    text: 'Ring the opening bell on Wall Street every day for free coins.',
    button: 'Ring the bell',
    go: 'nyse',
    fits: ({ free }) => free.includes('nyse'),
  },
  {
    text: `Build a house at Korl Lakes. Your best home raises the rent of all your businesses. A lot costs about $${LOT_DOLLARS} in $KORL.`,
    button: 'Go to Lakes',
    go: 'lakehouse',
    // A second one adds nothing to the rent.
    fits: ({ built_on }) => !built_on?.includes('lake'),
  },
  {
    text: 'Put spare coins in the Zezo Bank and earn interest every day.',
    button: 'Zezo Bank',
    go: 'bank',
  },
  {
    text: 'Factories pay the most rent. Build them in the Industrial Park on the south edge of the city.',
    button: 'Build',
    go: 'build',
    fits: ({ level }) => level >= FACTORY_LEVEL,
  },
  {
    text: 'Lay roads on your own plots: they join up with the city streets.',
    button: 'Build',
    go: 'build',
  },
  {
    text: 'Every week starts equal. Play every day to score activity points for the AVAX prize.',
    button: 'Ranking',
    go: 'top',
    fits: winsAvax,
  },
  {
    text: 'Link a KORL Tessel Wallet for a coin bonus and more interest on your savings.',
    button: 'Holder perks',
    go: 'holder',
    fits: ({ wallet }) => !wallet,
  },
  {
    text: 'Meet other players in the KORL Hotel: talk, dance and trade.',
    button: 'Open the hotel',
    go: 'hotel',
  },
  {
    text: 'Cook a dish from fresh food: it raises all your rent for a day.',
    button: 'To the kitchen',
    go: 'food',
  },
  {
    text: 'Fly to the Village, look into the gardens and meet the animals.',
    button: 'To the Village',
    go: 'village',
  },
  { text: 'Go fishing: eat your catch or sell it for coins.', button: 'Go fishing', go: 'fish' },
  { text: 'Work a shift or hire other players for extra coins.', button: 'Jobs', go: 'jobs' },
  { text: 'Golden coins lie in the streets. Find three a day.', button: 'Find one', go: 'coin' },
  {
    text: 'Adopt a pet: it walks beside you, and adds to your rent while it is fed.',
    button: 'Pet shop',
    go: 'pets',
  },
  {
    text: 'New challenges are waiting: reach a goal and claim the coins.',
    button: 'Challenges',
    go: 'goals',
  },
  { text: 'Train your skills from level 1 to 99 just by playing.', button: 'My skills', go: 'skills' },
  {
    text: 'Furnish your home: whoever looks inside can make you an offer.',
    button: 'My home',
    go: 'homes',
    fits: ownsHome,
  },
  {
    text: 'Trade furniture with other players, or get a rare item in the Vault Shop.',
    button: 'Open storage',
    go: 'storage',
  },
  {
    text: 'Only 10 exist: the Dezove Raza Zerova gives +10% on the income of all your maps.',
    button: 'See the palace',
    go: 'palace',
    fits: ({ wallet }) => Boolean(wallet),
  },
];

function ownsHome() {
  return Object.values(ZEZO.map).some(
    (tile) => v3Mine(tile) && ZEZO.byCode[tile.item ?? '']?.kind === 'home',
  );
}

let current = Math.floor(Math.random() * TIPS.length);

/** Returns the current tip or the next one, skipping those that don't fit the player. */
export function pickTip(me: MeRecord, step: 0 | 1) {
  for (let tries = 0, ahead: number = step; tries < TIPS.length; tries++, ahead = 1) {
    current = (current + ahead) % TIPS.length;
    const tip = TIPS[current];
    if (tip && isOffered(tip.go) && (tip.fits?.(me) ?? true)) return tip;
  }
}

export function followTip({ go, act }: Tip, button: HTMLButtonElement) {
  if (act) return act(button);
  if (go === 'build') ZEZO.sel = null;
  if (go === 'build' || go === 'top') showScreen(go);
  else cgGo(go);
}
