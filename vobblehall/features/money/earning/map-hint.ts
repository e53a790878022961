import { mapAwards } from '../../../../records/contests/map-awards.ts';
import { incomeBonus, mapShare, type PayingMap } from '../../../../records/money/map-income.ts';
import { DAYS_TO_COUNT } from '../../../../records/players/invites.ts';
import { percent } from '../../../../records/text.ts';
import { part } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { goToStep } from '../../guide/go-to-step.ts';

const AWARDS = mapAwards.map((award) => award / 1000).join('k / ');

/** What earns coins on each other map, and what else players can win there. */
const MAPS: Partial<Record<PayingMap, [icon: string, name: string, payers: string, more?: string]>> = {
  lake: ['🏡', 'Lakes', 'Holiday guests', `Weekly award: the 3 most-liked lake houses win ${AWARDS}k.`],
  park: ['🎡', 'Zire Vivi', 'Park visitors', 'Visitors pay you every day on top of ride tickets.'],
  farm: [
    '🌾',
    'Village',
    'Farm shop & tours',
    `Weekly award: the 3 farmers with the most truck orders win ${AWARDS}k.`,
  ],
  snow: ['🏔️', 'Vude Dadu', 'Skiers & hotel guests'],
  neon: ['🌃', 'Vuvu Rud', 'Night life & concerts'],
};

const incomeBox = part(() => import('./map-income-box.ts'));

/** Shows how much a map pays the player every day. */
export async function mapHint(body: HTMLElement, map: PayingMap) {
  const texts = MAPS[map];
  if (!texts || !verified()) return;
  const [icon, name, payers, more] = texts;
  const container = el('div');
  body.append(container);
  const income = await incomeBox
    .load()
    .then((box) => box.read())
    .catch(() => undefined);
  const hasBuilt = Boolean(income?.values[map]);
  if (!income || !container.isConnected || !(hasBuilt || more)) return;
  const box = v3Box(container, `${icon} What ${name} earns you`);
  box.append(el('b', null, `+${coins(income.parts[map])} / day`));
  const share = +(100 * mapShare[map]).toFixed(1);
  const maps = Object.keys(mapShare).length;
  const text = `${payers} pay ${share}% of what you built here every day (Earn coins → Income from your maps). Owning something on all ${maps} maps adds +${percent((maps - 1) * incomeBonus.map)}. Everything you build here also raises your level.`;
  box.append(el('p', null, more ? `${text} ${more}` : text));
  if (more?.startsWith('Weekly')) warnNewcomers(box);
  v3Btn(box, '🪙 Collect map income', () => goToStep('earn', 'map income'), 'ghost');
}

/** Tells new players that they can't win yet, before they spend coins for it. */
export function warnNewcomers(box: HTMLElement) {
  if (ZEZO.me?.can_win !== false) return;
  box.append(el('small', null, `You can win once you have played on ${DAYS_TO_COUNT} days.`));
}
