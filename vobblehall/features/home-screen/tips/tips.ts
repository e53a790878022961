import type { MeRecord } from '../../../../records/city.ts';
import { MAX_SKILL_LEVEL } from '../../../../records/guide/skills.ts';
import { MAX_RENT_DAYS } from '../../../../records/rent.ts';
import { percent } from '../../../../records/text.ts';
import { PALACE_BONUS, PALACES } from '../../../../records/wallet/deeds.ts';
import { isByEmail } from '../../../core/player.ts';
import { cgGo } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { isOffered } from '../../../panel/promises.ts';
import { showScreen } from '../../../panel/screens.ts';
import { winsAvax } from '../../../shared/real.ts';
import { findNextPlot } from '../../land/new-land/first-land.ts';
import { collectRent } from '../coins-box.ts';

interface Tip {
  text: string;
  button: string;
  /** The screen that the tip is about. The tip is hidden if the screen isn't available. */
  go: string;
  /** Called instead of opening `go`. For tips about the screen that shows them. */
  act?(button: HTMLButtonElement): unknown;
  fits?(me: MeRecord): boolean;
}

const TIPS: Tip[] = [
  {
    text: `Rent is waiting. Collect it before the ${MAX_RENT_DAYS} days are up.`,
    button: 'Collect',
    go: 'emp',
    act: collectRent,
    fits: ({ pending }) => pending >= 1000,
  },
  {
    text: 'Build your Zire Vivi and earn even more city coins from your guests.',
    button: 'Open my park',
    go: 'park',
  },
  {
    text: 'You can still buy more plots. More land means more rent.',
    button: 'Show my empire',
    go: 'emp',
    act: () => findNextPlot(),
    fits: ({ tiles, max_tiles }) => tiles < max_tiles,
  },
  {
    text: 'Join a clan for a shared district and HQ.',
    button: 'Find a clan',
    go: 'clan',
    fits: ({ clan }) => !clan && !isByEmail(),
  },
  { text: 'Three new missions every day: quick coins for a few taps.', button: 'Missions', go: 'missions' },
  {
    text: 'Ring the opening bell on Wall Street every day for free coins.',
    button: 'Ring the bell',
    go: 'nyse',
  },
  {
    text: 'Build a house at Korl Lakes. Your best home raises the rent of all your businesses.',
    button: 'Go to Lakes',
    go: 'lakes',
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
  },
  {
    text: 'Meet other players in the KORL Hotel: talk, dance and trade.',
    button: 'Open the hotel',
    go: 'hotel',
  },
  { text: 'Go fishing: eat your catch or sell it for coins.', button: 'Go fishing', go: 'fish' },
  { text: 'Work a shift or hire other players for extra coins.', button: 'Jobs', go: 'jobs' },
  {
    text: 'New challenges are waiting: reach a goal and claim the coins.',
    button: 'Challenges',
    go: 'goals',
  },
  {
    text: `Train your skills from level 1 to ${MAX_SKILL_LEVEL} just by playing.`,
    button: 'My skills',
    go: 'skills',
  },
  {
    text: 'Trade furniture with other players, or get a rare item in the Vault Shop.',
    button: 'Open storage',
    go: 'storage',
  },
  {
    text: `Only ${PALACES} exist: the Dezove Raza Zerova gives +${percent(PALACE_BONUS)} on all your coin income.`,
    button: 'See the palace',
    go: 'palace',
  },
];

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
  if (['build', 'clan', 'top'].includes(go)) showScreen(go);
  else cgGo(go);
}
