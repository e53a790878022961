import { mapAwards } from '../../../../records/contests/map-awards.ts';
import { mapShare, type PayingMap } from '../../../../records/money/map-income.ts';
import { DAYS_TO_COUNT } from '../../../../records/players/invites.ts';
import { part } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { goToStep } from '../../guide/lead.ts';

const MAPS: Partial<Record<PayingMap, [icon: string, name: string, visitors: string, award?: string]>> = {
  lake: ['🏡', 'Korl Lakes', 'Holiday guests', 'the 3 most liked lake houses'],
  farm: ['🌾', 'the Village', 'Guests of your farm', 'the 3 farmers who fill the most trucks'],
  park: ['🎢', 'your Zire Vivi', 'Tourists'],
  snow: ['🏔️', 'Vude Dadu', 'Skiers'],
  neon: ['🌃', 'Vuvu Rud', 'Night owls'],
};

const incomeBox = part(() => import('./map-income-box.ts'));

/**
 * Adds a box about the daily income from a map. If the player hasn't built there, it only appears on maps with a weekly
 * award.
 */
export async function mapHint(body: HTMLElement, map: PayingMap) {
  const texts = MAPS[map];
  if (!texts || !verified()) return;
  const [icon, name, visitors, award] = texts;
  const place = el('div');
  body.append(place);
  const income = await incomeBox
    .bring()
    .then((box) => box.read())
    .catch(() => undefined);
  const hasBuilt = Boolean(income?.values[map]);
  if (!income || !place.isConnected || !(hasBuilt || award)) return;
  const box = v3Box(place, `${icon} What ${name} earns you`);
  if (hasBuilt) box.append(el('b', null, `+${coins(income.parts[map])} / day`));
  const share = +(100 * mapShare[map]).toFixed(1);
  // At the Lakes, a lot without a house earns nothing.
  const worth = map === 'lake' ? 'have built' : 'own';
  const text = `${visitors} pay ${share}% of what you ${worth} there every day. It raises your level, too.`;
  box.append(el('p', null, text));
  const prizes = mapAwards.map(pts).join(' / ');
  if (award) {
    box.append(el('p', null, `🏆 Every week, ${award} win ${prizes} coins.`));
    tellNewcomers(box);
  }
  if (hasBuilt && income.ready)
    v3Btn(box, '🪙 Collect map income', () => goToStep('earn', 'map income'), 'ghost');
}

/** Tells new players that they can't win yet, before they spend coins for it. */
export function tellNewcomers(box: HTMLElement) {
  if (ZEZO.me?.can_win !== false) return;
  box.append(el('small', null, `You can win once you have played on ${DAYS_TO_COUNT} days.`));
}
