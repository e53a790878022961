import type { PayingMap } from '../../../../records/earning/map-income.ts';
import { part } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

/** What pays on each other map, in its panel. */
const MAPS: Partial<Record<PayingMap, [icon: string, name: string, visitors: string]>> = {
  lake: ['🏡', 'Lakes', 'Holiday guests'],
  farm: ['🌾', 'the Village', 'Guests of your farm'],
  park: ['🎢', 'your theme park', 'Tourists'],
  snow: ['🏔️', 'Vude Dadu', 'Skiers'],
  neon: ['🌃', 'Vuvu Rud', 'Night owls'],
};

const incomeBox = part(() => import('./map-income-box.ts'));

/** Tells a player who has built on a map what it pays every day. */
export async function mapHint(body: HTMLElement, map: PayingMap) {
  const texts = MAPS[map];
  if (!texts || !verified()) return;
  const place = el('div');
  body.append(place);
  const income = await incomeBox.bring().then(
    (box) => box.mapIncome(),
    () => undefined,
  );
  if (!income?.values[map] || !place.isConnected) return;
  const [icon, name, visitors] = texts;
  const box = v3Box(place, `${icon} What ${name} earns you`);
  box.append(
    el('b', null, `+${coins(income.parts[map])} / day`),
    el('p', null, `${visitors} pay a share of what you own there every day. It raises your level, too.`),
  );
  v3Btn(box, '🪙 Collect map income', () => showScreen('earn'), 'ghost');
}
