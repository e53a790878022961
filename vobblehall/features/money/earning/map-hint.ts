import type { MapIncome, PayingMap } from '../../../../records/earning/map-income.ts';
import { rpc } from '../../../core/backend.ts';
import { forgetWithPlayer, noAnswer, readerOf } from '../../../core/last-answer.ts';
import { verified } from '../../../core/player.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

const FRESH = 60_000;

const last = noAnswer<MapIncome>();
const read = readerOf(last, () => rpc('empire_tourism_me'), FRESH);

/** What pays on each other map, in its panel. */
const MAPS: Partial<Record<PayingMap, [icon: string, name: string, visitors: string]>> = {
  lake: ['🏡', 'Lakes', 'Holiday guests'],
};

/** Tells a player who has built on a map what it pays every day. */
export async function mapHint(body: HTMLElement, map: PayingMap) {
  const texts = MAPS[map];
  if (!texts || !verified()) return;
  const place = el('div');
  body.append(place);
  const { parts, values } = await read().catch(() => ({ parts: null, values: null }));
  if (!values?.[map] || !place.isConnected) return;
  const [icon, name, visitors] = texts;
  const box = v3Box(place, `${icon} What ${name} earns you`);
  box.append(
    el('b', null, `+${coins(parts[map])} / day`),
    el('p', null, `${visitors} pay a share of what you built there every day. It raises your level, too.`),
  );
  v3Btn(box, '🪙 Collect map income', () => showScreen('earn'), 'ghost');
}

export function install() {
  forgetWithPlayer('map hint', last);
}
