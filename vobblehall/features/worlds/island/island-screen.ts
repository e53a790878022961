import { ISLAND } from '../../../../records/plots.ts';
import { zoneRent } from '../../../../records/rent.ts';
import { percent } from '../../../../records/text.ts';
import { ISLAND_LEVEL, ISLAND_PLOTS } from '../../../../records/worlds/island.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { explained } from '../../../panel/explained.ts';
import { backBtn, headOf, v3Box, v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { markMeaning } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';

const PRICE = cachedAnswer('island', islandPrice, { withCity: true });

/** Shows the player's plots on the island, and what the next one costs. */
export function screen(body: HTMLElement) {
  const isThere = ZEZO.world === 1;
  // On the island itself, the panel already has a way back.
  if (!isThere) backBtn(body);
  headOf(body, '🌴 Zare Vurez', 'The island for the wealthy of Korl Zezo');
  if (!isThere) v3Btn(body, '✈ Fly to Zare Vurez', () => v5World(1));
  explained(body, 'island', ABOUT);
  const box = v3Box(body, 'Plots');
  const plots = Object.values(ZEZO.map).filter(({ x }) => x >= ISLAND);
  kv(box, 'Owned', `${plots.length} plots`);
  markMeaning(box, 'Owned', 'Owned by players');
  kv(box, 'Your plots', `${plots.filter(v3Mine).length} / ${ISLAND_PLOTS}`);
  const level = ZEZO.me?.level ?? 0;
  const isOpen = level >= ISLAND_LEVEL;
  const status = isOpen ? `✅ Lv ${level}` : `🔒 Lv ${level} (needs ${ISLAND_LEVEL})`;
  kv(box, 'Your level', verified() && !ZEZO.me ? '…' : status);
  if (verified()) {
    const price = PRICE.now();
    kv(box, 'Next plot', price ? `${pts(price)} $KORL 🔥` : '…');
  }
  if (V3P.beach) v3Btn(body, '🏖️ Play on the beach', () => showScreen('beach'), isThere ? undefined : 'ghost');
  if (V3P.golf) v3Btn(body, '⛳ Mini golf', () => showScreen('golf'), 'ghost');
}

const ABOUT = `Plots on Zare Vurez are bought with $KORL, and half of the $KORL is burned. You need empire level ${ISLAND_LEVEL} to build here; anyone can fly in and look around. Homes there give double comfort. Bars and resorts there earn ${percent(zoneRent.island)} more rent. Up to ${ISLAND_PLOTS} plots per player, next to each other.`;

/** The price of the player's next plot in $KORL, or null if the server can't tell. */
export async function islandPrice() {
  try {
    return await rpc('empire_island_price');
  } catch {
    return null;
  }
}
